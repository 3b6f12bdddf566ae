/** The value after this one, round and round; the first one when the list doesn't hold it. */
export function nextIn<T>(list: readonly [T, ...T[]], value: T): T {
  return list[list.indexOf(value) + 1] ?? list[0];
}
