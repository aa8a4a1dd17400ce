/**
 * The seeds that a random test tries: the first `usual` ones, unless the environment variable names others. "300" means the
 * first 300, and "17-17" only the 17th.
 */
export function seedsOf(variable: string, usual: number): number[] {
  const [from, to] = (process.env[variable] ?? String(usual)).split('-').map(Number) as [number, number?];
  const first = to === undefined ? 1 : from;
  return Array.from({ length: (to ?? from) - first + 1 }, (_, index) => first + index);
}
