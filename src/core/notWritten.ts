/** For the first days of a class whose surface others build on already. */
export function notWritten(name: string): never {
  throw new Error(`${name} is not written yet`);
}
