/**
 * Types an imported `.wasm` file as the string of its URL.
 */
declare module '*.wasm' {
  const url: string;
  export default url;
}
