import { accessSync, constants } from 'node:fs';
import path from 'node:path';

/** The path of the first of these programs that is installed. */
export function findProgram(...names: string[]): string | undefined {
  const folders: string[] = (process.env.PATH ?? '').split(path.delimiter);
  return names
    .flatMap((name) => folders.map((folder) => path.join(folder, name)))
    .find((file) => {
      try {
        accessSync(file, constants.X_OK);
        return true;
      } catch {
        return false;
      }
    });
}
