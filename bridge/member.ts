/**
 * How the members of the bridge are declared. A declaration is data with a type: the page's
 * `talvo` object, the channel names and the types that handlers satisfy all follow from it.
 */

// biome-ignore lint/suspicious/noExplicitAny: any function is a member's shape
type Call = (...args: any[]) => unknown;

/** A function of the page that the back end answers. `F` is the page's view, without the promise. */
export interface Request<F extends Call = Call> {
  readonly kind: "request";
  readonly channel: string;
  readonly type?: F;
}

/** A function of the page that the back end hears and doesn't answer. `Sent` is what travels. */
export interface Message<F extends Call = Call, Sent extends unknown[] = Parameters<F>> {
  readonly kind: "message";
  readonly channel: string;
  readonly send?: (...args: Parameters<F>) => Sent;
  readonly type?: F;
}

/** A request that holds the page until it is answered. */
export interface SyncRequest<T = unknown> {
  readonly kind: "sync";
  readonly channel: string;
  readonly type?: T;
}

/** Something the back end tells a window. `Seen` is what the page's callback receives. */
export interface Event<Payload = unknown, Seen = Payload> {
  readonly kind: "event";
  readonly channel: string;
  readonly receive?: (payload: Payload) => Seen;
  readonly type?: Payload;
}

/** One subscription for several events, chosen by name; any other name means `otherwise`. */
export interface EventChoice<E extends Record<string, AnyEvent> = Record<string, AnyEvent>> {
  readonly kind: "choice";
  readonly events: E;
  readonly otherwise: keyof E;
}

/** A value that is fixed when the page loads. */
export interface Value<T = unknown> {
  readonly kind: "value";
  readonly type?: T;
}

// biome-ignore lint/suspicious/noExplicitAny: any payload
export type AnyEvent = Event<any, any>;
// biome-ignore lint/suspicious/noExplicitAny: any arguments
export type AnyMessage = Message<any, any>;
export type Member = Request | AnyMessage | SyncRequest | AnyEvent | EventChoice | Value;
export type Namespace = Record<string, Member>;

export function request<F extends Call>(channel = ""): Request<F> {
  return { kind: "request", channel };
}

export function message<F extends Call, Sent extends unknown[] = Parameters<F>>(
  send?: (...args: Parameters<F>) => Sent,
): Message<F, Sent> {
  return send ? { kind: "message", channel: "", send } : { kind: "message", channel: "" };
}

export function syncRequest<T>(channel = ""): SyncRequest<T> {
  return { kind: "sync", channel };
}

export function event<Payload, Seen = Payload>(
  channel = "",
  receive?: (payload: Payload) => Seen,
): Event<Payload, Seen> {
  return receive ? { kind: "event", channel, receive } : { kind: "event", channel };
}

export function eventChoice<E extends Record<string, AnyEvent>>(
  events: E,
  otherwise: keyof E,
): EventChoice<E> {
  return { kind: "choice", events, otherwise };
}

export function value<T>(): Value<T> {
  return { kind: "value" };
}

/** Gives every member without a channel of its own the one that its name implies. */
export function namespace<M extends Namespace>(name: string, members: M): M {
  const named = Object.entries(members).map(([key, member]) => {
    if (!("channel" in member) || member.channel) return [key, member];
    return [key, { ...member, channel: `${name}:${channelName(key, member.kind)}` }];
  });
  return Object.fromEntries(named);
}

function channelName(key: string, kind: Member["kind"]): string {
  if (kind === "message") return key.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);
  if (kind === "event") return key.charAt(2).toLowerCase() + key.slice(3);
  return key;
}

/** A member as the page sees it on `talvo`. */
export type PageMember<M> =
  M extends Request<infer F>
    ? (...args: Parameters<F>) => Promise<Awaited<ReturnType<F>>>
    : M extends Message<infer F, unknown[]>
      ? (...args: Parameters<F>) => void
      : M extends SyncRequest<infer T>
        ? () => T
        : M extends Event<infer _, infer Seen>
          ? (callback: Callback<Seen>) => Unsubscribe
          : M extends EventChoice<infer E>
            ? <K extends keyof E>(name: K, callback: Callback<PayloadOf<E[K]>>) => Unsubscribe
            : M extends Value<infer T>
              ? T
              : never;

export type PageNamespace<N extends Namespace> = { readonly [K in keyof N]: PageMember<N[K]> };

type Callback<T> = [T] extends [undefined] ? () => void : (payload: T) => void;
export type PayloadOf<E> = E extends Event<infer P, infer _> ? P : never;
export type Unsubscribe = () => void;
