/** Types for the library's submodules, which are imported individually. */
declare module 'node-forge/lib/forge' {
  import forge from 'node-forge';

  const parts: typeof forge & { random: { seedFileSync(length: number): string } };
  export default parts;
}

declare module 'node-forge/lib/aes';
declare module 'node-forge/lib/rsa';
