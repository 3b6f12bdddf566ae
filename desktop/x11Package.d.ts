/** The little that we use of the package, which brings no types. */
declare module "x11" {
  // Error first and callback last is the shape that promisify needs.
  type Reply<T> = (error: Error | null, reply: T) => void;

  export interface Client {
    /**
     * With onlyIfExists false, an unknown name gets a new atom.
     */
    InternAtom(onlyIfExists: boolean, name: string, reply: Reply<number>): void;
    GetProperty(
      remove: number,
      window: number,
      property: number,
      type: number,
      offset: number,
      length: number,
      reply: Reply<{ data: Buffer }>,
    ): void;
    ChangeProperty(
      mode: number,
      window: number,
      property: number,
      type: number,
      unitBits: number,
      data: number[],
    ): void;
    /**
     * The message is delivered by way of one window and concerns another: x11.ts sends to the root
     * about the application's window.
     */
    SendClientMessage(to: number, about: number, type: number, unitBits: number, data: number[]): void;
    on(event: "error", listener: (error: Error) => void): void;
    /**
     * Returns a promise itself, so it is awaited without promisify.
     */
    sync(): Promise<void>;
    close(done?: () => void): void;
  }

  export function createClient(ready: Reply<{ client: Client; screen: { root: number }[] }>): void;
}
