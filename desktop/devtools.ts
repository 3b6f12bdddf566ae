/*
 * Numbers each outgoing command, writes it as JSON followed by a zero byte, and settles the
 * matching promise when a reply with the same id arrives. A message without an id is an event and
 * goes to the emitter of its session, where the empty string stands for the browser itself.
 * Sessions that are handed out hold no state of their own: they pass their id to the same private
 * methods, so one counter, one map of waiting calls and one pipe serve them all. When a stream
 * fails or the incoming one closes, waiting calls are rejected and later ones fail at once.
 */
import { EventEmitter } from "node:events";
import type { Readable, Writable } from "node:stream";
import type { ProtocolMapping } from "devtools-protocol/types/protocol-mapping.js";
import type { Off } from "./shell.ts";

type Commands = ProtocolMapping.Commands;
type Events = ProtocolMapping.Events;
type Payload<E extends keyof Events> = Events[E] extends [infer P] ? P : undefined;

interface Message {
  id?: number;
  sessionId?: string;
  method?: string;
  params?: unknown;
  result?: unknown;
  error?: { message: string; data?: string };
}

interface PendingCall {
  method: string;
  resolve: (result: unknown) => void;
  reject: (error: Error) => void;
}

/** One target's line to the browser: calls go out, events come in. */
export interface Session {
  call<M extends keyof Commands>(
    method: M,
    ...params: Commands[M]["paramsType"]
  ): Promise<Commands[M]["returnType"]>;
  on<E extends keyof Events>(event: E, listener: (payload: Payload<E>) => void): Off;
}

/**
 * A client of the browser's DevTools protocol over its pipe, where each message ends with a zero byte.
 * It is the session of the browser itself and gives out those of its targets.
 */
export class DevTools implements Session {
  readonly #out: Writable;
  readonly #pending = new Map<number, PendingCall>();
  readonly #listeners = new Map<string, EventEmitter>();
  #lastId = 0;
  /**
   * Stays true once set: a call made after the end would otherwise wait for a reply that can't
   * come.
   */
  #gone = false;

  constructor(out: Writable, incoming: Readable) {
    this.#out = out;
    out.on("error", () => this.end());
    incoming.on("error", () => this.end());
    incoming.on("close", () => this.end());
    readMessages(incoming, (message) => this.#receive(message));
  }

  call: Session["call"] = (method, ...params) => this.#call("", method, params[0]);

  on: Session["on"] = (event, listener) => this.#on("", event, listener);

  session(id: string): Session {
    return {
      call: (method, ...params) => this.#call(id, method, params[0]),
      on: (event, listener) => this.#on(id, event, listener),
    };
  }

  /** Fails every call that still waits and every later one. */
  end(): void {
    this.#gone = true;
    for (const { method, reject } of this.#pending.values()) reject(browserGone(method));
    // An error and the close after it can both lead here; with the map empty, the second run
    // rejects nothing.
    this.#pending.clear();
    this.#listeners.clear();
  }

  #call<Result>(sessionId: string, method: string, params: unknown): Promise<Result> {
    if (this.#gone) return Promise.reject(browserGone(method));
    const id = ++this.#lastId;
    // An empty session id spreads no field, so a command to the browser itself carries no
    // sessionId at all.
    const message = { id, method, params, ...(sessionId && { sessionId }) };
    return new Promise((resolve, reject) => {
      // The entry is in the map before the command is written, so its reply always finds it.
      this.#pending.set(id, { method, resolve: resolve as PendingCall["resolve"], reject });
      this.#out.write(`${JSON.stringify(message)}\0`);
    });
  }

  #on(sessionId: string, event: string, handler: (payload: never) => void): Off {
    const listener = handler as () => void;
    // A session gets its emitter at the first subscription. A limit of 0 turns off Node's warning
    // about many listeners for one event.
    const emitter = this.#listeners.get(sessionId) ?? new EventEmitter().setMaxListeners(0);
    this.#listeners.set(sessionId, emitter);
    emitter.on(event, listener);
    return () => emitter.off(event, listener);
  }

  #receive(message: Message): void {
    if (message.id !== undefined) {
      const call = this.#pending.get(message.id);
      this.#pending.delete(message.id);
      if (message.error) call?.reject(new Error(`${call.method}: ${message.error.message}`));
      else call?.resolve(message.result);
      return;
    }
    this.#listeners.get(message.sessionId ?? "")?.emit(message.method ?? "", message.params);
    // Runs after the emit, so listeners hear of the detachment before the emitter of the detached
    // session is dropped.
    if (message.method === "Target.detachedFromTarget") this.#endSession(message.params);
  }

  #endSession(params: unknown): void {
    this.#listeners.delete((params as Payload<"Target.detachedFromTarget">).sessionId);
  }
}

function browserGone(method: string): Error {
  return new Error(`${method}: the browser has ended`);
}

function readMessages(incoming: Readable, receive: (message: Message) => void): void {
  let parts: Buffer[] = [];
  incoming.on("data", (chunk: Buffer) => {
    let start = 0;
    // Chunks needn't match messages. After {"id" and then :1}\0{ the first is kept whole, the
    // second completes {"id":1} and leaves { in parts. Decoding waits for the joined bytes, as a
    // character may be split between chunks.
    for (let end = chunk.indexOf(0); end >= 0; end = chunk.indexOf(0, start)) {
      parts.push(chunk.subarray(start, end));
      const text = Buffer.concat(parts).toString("utf8");
      parts = [];
      start = end + 1;
      receive(JSON.parse(text) as Message);
    }
    if (start < chunk.length) parts.push(chunk.subarray(start));
  });
}

/** Evaluates an expression, waits for its promise and answers its value; throws what the page throws. */
export async function evaluate<T>(session: Session, expression: string, contextId?: number): Promise<T> {
  const { result, exceptionDetails } = await session.call("Runtime.evaluate", {
    expression,
    contextId,
    awaitPromise: true,
    returnByValue: true,
    userGesture: true,
  });
  // An exception in the page comes inside a successful reply, so the call resolves and the error
  // has to be raised here.
  if (exceptionDetails) {
    throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
  }
  return result.value as T;
}
