/** An answer to a page that is JSON already, in UTF-8. However large it is, the event loop only passes it on. */
export class JsonText {
  readonly bytes: Uint8Array;

  constructor(bytes: Uint8Array) {
    this.bytes = bytes;
  }
}
