/** An answer to a page that is JSON already. Large ones then don't hold up the event loop a second time. */
export class JsonText {
  readonly text: string;

  constructor(text: string) {
    this.text = text;
  }
}
