declare module '*.png' {
  /** Metro gives a number on a device, and an address in the browser. */
  const source: number | { uri: string };
  export default source;
}
