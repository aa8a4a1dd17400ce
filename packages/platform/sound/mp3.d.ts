/**
 * The inline `import()` keeps this declaration ambient; a top-level import would turn the file
 * into a module.
 */
declare module '*.mp3' {
  const source: import('./types').SoundSource;
  export default source;
}
