import { engines } from '../package.json';

const partsOf = (version: string) => version.split('.').map(Number);

/** Whether a version is in a range like "^20.19.4 || >=24.11.0". */
export function isInRange(version: string, range: string): boolean {
  const [major = 0, minor = 0, patch = 0] = partsOf(version);
  return range.split(' || ').some((part) => {
    const [least = 0, leastMinor = 0, leastPatch = 0] = partsOf(part.replace(/^\D+/, ''));
    if (major !== least) return part.startsWith('>=') && major > least;
    return minor > leastMinor || (minor === leastMinor && patch >= leastPatch);
  });
}

// Import this file first: on an older version the modules of the service fail as they load.
if (!isInRange(process.versions.node, engines.node)) {
  console.error(`This is Node.js ${process.versions.node}. The client needs ${engines.node}.`);
  process.exit(1);
}
