import { decimalMath } from '@client/base/math/decimalMath';

/** A bill line, as far as counting goes. */
export interface CountedLine {
  /** Equal for lines of one style, colour and size. */
  key: string;
  /** The quantity to reach. Negative for a return. */
  planned: number;
  counted: number;
}

export type CountResult =
  /** `step` is -1 for a return. */
  | { outcome: 'counted'; index: number; step: 1 | -1 }
  /** The goods are on the bill, but all their lines are counted. */
  | { outcome: 'full' }
  | { outcome: 'absent' };

/** A line that has no plan counts on in the direction that it has. */
const directionOf = ({ planned, counted }: CountedLine) => ((planned || counted) < 0 ? -1 : 1);

const hasRoom = (line: CountedLine) => (line.planned - line.counted) * directionOf(line) > 0;

/** Finds the line that a scanned piece counts on: the first with room or, with `allowExcess`, the first of all. */
export function countOnto(lines: readonly CountedLine[], key: string, allowExcess = false): CountResult {
  const index = lines.findIndex((line) => line.key === key && (allowExcess || hasRoom(line)));
  const line = lines[index];
  if (line) return { outcome: 'counted', index, step: directionOf(line) };
  return { outcome: lines.some((each) => each.key === key) ? 'full' : 'absent' };
}

/** The least and the most that may be typed as a line's count. */
export const countLimits = ({ planned, counted }: Omit<CountedLine, 'key'>) => ({
  min: Math.min(planned, counted, 0),
  max: Math.max(planned, counted, 0),
});

/** The pieces of one SKU that an RFID reader has read. */
export interface TagRead {
  key: string;
  num: number;
  codes?: readonly string[];
}

export interface TagCount {
  counted: number;
  /** Absent: the line keeps its codes. */
  codes?: string[];
}

export interface SharedTags<Read> {
  /** What each line has now. Absent for lines that the read leaves as they are. */
  counts: (TagCount | undefined)[];
  /** Reads of goods that the bill lacks, and reads beyond the plan with the line that took the surplus. */
  misfits: { read: Read; surplusOn?: number }[];
}

/**
 * Shares each read out over the lines of its SKU, up to their plans. The last line takes the surplus. A read replaces
 * the earlier counts of its SKU; with `isWholeBill` also those of the goods that were not read, and a surplus then
 * brings its codes.
 */
export function shareOutTags<Read extends TagRead>(
  lines: readonly CountedLine[],
  reads: readonly Read[],
  isWholeBill = false,
): SharedTags<Read> {
  const none = (): TagCount => ({ counted: 0, codes: [] });
  const counts = lines.map(() => (isWholeBill ? none() : undefined));
  const misfits: SharedTags<Read>['misfits'] = [];
  for (const read of reads) {
    const matching = lines.flatMap((line, index) => (line.key === read.key ? [{ line, index }] : []));
    if (!matching.length) misfits.push({ read });
    const codes = [...(read.codes ?? [])];
    let remaining = read.num;
    for (const { line, index } of matching) {
      const room = Math.abs(line.planned);
      const hasSurplus = remaining > room && index === matching.at(-1)?.index;
      const count = hasSurplus ? remaining : Math.min(remaining, room);
      remaining = decimalMath.minus(remaining, count);
      counts[index] = {
        counted: directionOf(line) * count + 0,
        ...((!hasSurplus || isWholeBill) && { codes: codes.splice(0, remaining > 0 ? count : codes.length) }),
      };
      if (hasSurplus) misfits.push({ read, surplusOn: index });
    }
  }
  return { counts, misfits };
}
