import { shareOutTags } from '@client/vek-component/counting/countOnto';

/** An owed line, as far as tags are concerned. */
export interface OwedRoom {
  id: string;
  /** Equal for lines of one style, colour and size. */
  key: string;
  /** What can still be added to its quantity. */
  room: number;
}

export interface TagRead {
  key: string;
  codes: readonly string[];
}

export interface FailedRead<Read> {
  read: Read;
  /** How many of its pieces were not counted. */
  num: number;
  failType: 'notFind' | 'overCount';
}

interface ClaimedReads<Read> {
  claims: { id: string; num: number; codes: string[] }[];
  failed: FailedRead<Read>[];
}

/**
 * Shares the tags of an RFID read out over the owed lines, up to their room. If some goods are owed nowhere, or have no
 * room at all, nothing is counted. Pieces beyond the room of the last line are only reported.
 */
export function claimReads<Read extends TagRead>(
  lines: readonly OwedRoom[],
  reads: readonly Read[],
): ClaimedReads<Read> {
  const failed = reads.flatMap((read): FailedRead<Read>[] => {
    const matching = lines.filter(({ key }) => key === read.key);
    if (matching.some(({ room }) => room > 0)) return [];
    return [{ read, num: read.codes.length, failType: matching.length ? 'overCount' : 'notFind' }];
  });
  if (failed.length) return { claims: [], failed };

  const open = lines.filter(({ room }) => room > 0);
  const { counts, misfits } = shareOutTags(
    open.map(({ key, room }) => ({ key, planned: room, counted: 0 })),
    reads.map((read) => ({ key: read.key, num: read.codes.length, codes: read.codes, read })),
    true,
  );
  const claims = open.flatMap(({ id, room }, index) => {
    const { counted = 0, codes = [] } = counts[index] ?? {};
    const num = Math.min(counted, room);
    return num > 0 ? [{ id, num, codes: codes.slice(0, num) }] : [];
  });
  return {
    claims,
    failed: misfits.map(({ read: { read }, surplusOn = 0 }) => ({
      read,
      num: (counts[surplusOn]?.counted ?? 0) - (open[surplusOn]?.room ?? 0),
      failType: 'overCount',
    })),
  };
}
