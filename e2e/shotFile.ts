import { mkdir } from 'node:fs/promises';
import path from 'node:path';

const SHOTS = path.resolve(__dirname, '..', 'shots');

/** The file of a picture in `shots`, whose folder is there afterwards. */
export async function shotFile(name: string): Promise<string> {
  await mkdir(SHOTS, { recursive: true });
  return path.join(SHOTS, `${name.replace(/[^\p{L}\p{N}]+/gu, '-')}.png`);
}
