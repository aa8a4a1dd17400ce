import type { SyncType } from '@client/contract/baseData';

/** The tables that bill forms read goods from. */
export const SELVO_LOCAL_SYNC_TYPES: readonly SyncType[] = [
  'dres_style',
  'dres_style_detail',
  'dres_style_detail_price',
  'sc_dict_color',
  'sc_dict_size',
];

interface GuardOperations {
  /** The ids of those styles that the local database has. */
  fetchLocalIds(styleIds: readonly string[]): Promise<readonly (string | number)[]>;
  sync(): Promise<unknown>;
  log(text: string): void;
}

export type GuardResult =
  { ok: true; synced: boolean } | { ok: false; reason: 'syncFailed' | 'stillMissing'; missing: string[] };

export function findMissingLocalStyleIds(
  wanted: readonly string[],
  found: readonly (string | number)[],
): string[] {
  const local = new Set(found.map(String));
  return wanted.filter((id) => !local.has(String(id)));
}

/** Checks that the local database has the styles, and synchronises once if it lacks some. */
export async function ensureSelvoLocalGoods(
  styleIds: readonly string[],
  { fetchLocalIds, sync, log }: GuardOperations,
): Promise<GuardResult> {
  if (!styleIds.length) return { ok: true, synced: false };
  const findMissing = async () => findMissingLocalStyleIds(styleIds, await fetchLocalIds(styleIds));

  let missing: string[];
  try {
    missing = await findMissing();
  } catch (error) {
    // Intended: only goods that are known to be missing stop an export.
    log(`kwerror:selvoLocalGoodsGuard:check:${error}, the export goes on`);
    return { ok: true, synced: false };
  }
  if (!missing.length) return { ok: true, synced: false };

  log(`selvoLocalGoodsGuard: missing ${missing.join()}, starting an incremental sync`);
  try {
    await sync();
  } catch (error) {
    log(`kwerror:selvoLocalGoodsGuard:sync:${error}`);
    return { ok: false, reason: 'syncFailed', missing };
  }
  try {
    const stillMissing = await findMissing();
    if (!stillMissing.length) {
      log('selvoLocalGoodsGuard: all styles are present after the sync');
      return { ok: true, synced: true };
    }
    log(`kwerror:selvoLocalGoodsGuard: still missing ${stillMissing.join()}`);
    return { ok: false, reason: 'stillMissing', missing: stillMissing };
  } catch (error) {
    log(`kwerror:selvoLocalGoodsGuard:recheck:${error}`);
    return { ok: false, reason: 'syncFailed', missing };
  }
}
