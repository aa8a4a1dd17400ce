import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { sameId } from '@client/base/util/sameId';
import { type Entity, normalizeStyleValue, toStyleFormOutput } from '../form/fieldValues';
import type { FormValues } from '../form/formSnapshot';
import { GlobalData } from '../provider/GlobalData';
import type { FilterConfig } from './filterConfig';

/** A value may belong to one company, and several users may share a device. */
function ownKey(key: string): string {
  const { sn, epid, id } = GlobalData.provider?.userInfo ?? {};
  return [key, sn, epid, id].join('-');
}

/** Stores the chosen values of a list's filter for the user. A cleared field stays cleared. */
export function saveFilters(key: string, values: FormValues): void {
  const data = Object.fromEntries(Object.entries(values).map(([name, value]) => [name, value ?? null]));
  void localStorage.save({ key: ownKey(key), data });
}

/** The user's stored values, without fields and options that the filter no longer has: they would narrow the list unseen. */
export async function loadFilters(key: string, configs: readonly FilterConfig[]): Promise<FormValues> {
  const saved = (await loadStored(ownKey(key), recordOf<FormValues>())) ?? {};
  const values: FormValues = {};
  for (const { name, type, options = [], isMulti } of configs) {
    if (!(name in saved)) continue;
    const value = saved[name] ?? undefined;
    const chosen = normalizeStyleValue(value as Entity | undefined);
    const offered = options.filter(({ id }) => chosen.some((one) => sameId(one.id, id)));
    if (type !== 'select' || !chosen.length) values[name] = value;
    else if (offered.length > 0) values[name] = toStyleFormOutput(offered, isMulti);
  }
  return values;
}
