import { promises as dns, type LookupAddress } from "node:dns";

/** Finds the addresses of a host that remote requests may connect to, or rejects. */
export type ResolveHost = (host: string) => Promise<LookupAddress[]>;

/** An address that leads, or may lead, to this machine or its network. */
export class RefusedTarget extends Error {}

export function refuseLocalTarget({ protocol, hostname }: URL): void {
  if (protocol !== "http:" && protocol !== "https:") throw new RefusedTarget(`${protocol} is not for media`);
  refuseLocalHost(bare(hostname));
}

/** One local address among a name's addresses is enough to refuse it. */
export async function resolvePublicHost(
  host: string,
  lookup: ResolveHost = (name) => dns.lookup(name, { all: true }),
): Promise<LookupAddress[]> {
  const addresses = await lookup(bare(host));
  for (const { address } of addresses) refuseLocalHost(address);
  return addresses;
}

/** Hold for names too: a name that begins like a local address is refused with it. */
const LOCAL_HOSTS = [
  /^(localhost|0\.0\.0\.0|::1|::)$/,
  /\.local$/,
  /^127\./,
  /^10\./,
  /^192\.168\./,
  /^169\.254\./,
  /^172\.(1[6-9]|2\d|3[01])\./,
  /^100\.(6[4-9]|[7-9]\d|1[01]\d|12[0-7])\./,
  /^f[cd]/,
  /^fe80/,
  /::ffff:/, // an IPv4 address in IPv6 form
  /^0:/,
];

function refuseLocalHost(host: string): void {
  const text = host.toLowerCase();
  if (LOCAL_HOSTS.some((local) => local.test(text))) throw new RefusedTarget(`${host} is not a public host`);
}

/** Addresses write IPv6 hosts in brackets. */
function bare(hostname: string): string {
  return hostname.replace(/^\[|\]$/g, "");
}
