import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SyncType } from '@client/contract/baseData';
import { DBSyncSvc } from './DBSyncSvc';
import { singleFlight } from './singleFlight';

const TABLES = {
  goods: ['dres_style', 'dres_style_detail', 'dres_style_detail_price', 'sc_dict_color', 'sc_dict_size'],
  partners: ['sc_dwxx'],
  staff: ['hr_staff'],
  brands: ['sc_dict_brand'],
  brandDiscounts: ['sc_brand_discount'],
  goodsClasses: ['dres_style_class'],
  colors: ['sc_dict_color', 'sc_dict_color_group'],
  sizes: ['sc_dict_size', 'sc_dict_size_group'],
} satisfies Record<string, SyncType[]>;

const LONGEST_WAIT_MS = 5000;

/** Undefined if the work takes longer, which then goes on in the background. */
export async function within<Value>(milliseconds: number, work: Promise<Value>): Promise<Value | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<undefined>((resolve) => {
    timer = setTimeout(() => resolve(undefined), milliseconds);
  });
  try {
    return await Promise.race([work, limit]);
  } finally {
    clearTimeout(timer);
  }
}

type RecordKind = keyof typeof TABLES;

/**
 * Fetches what other devices have added since the last synchronisation. Concurrent callers share a run. Resolves with
 * whether it succeeded.
 */
export const fetchNewRecords = (kind: RecordKind): Promise<boolean> =>
  singleFlight(`new ${kind}`, () =>
    container
      .resolve(DBSyncSvc)
      .syncDataWithTypes(TABLES[kind])
      .then(
        () => true,
        (error) => {
          kwlog(`fetchNewRecords ${kind}: ${error}`);
          return false;
        },
      ),
  );

/** For a user who waits for the records: a slow run goes on in the background, and counts as failed. */
export async function awaitNewRecords(kind: RecordKind): Promise<boolean> {
  return (await within(LONGEST_WAIT_MS, fetchNewRecords(kind))) ?? false;
}

/** Whether the device has the goods and prices of the user's shop. After a change of shop it waits for them. */
export async function awaitGoodsOfShop(): Promise<boolean> {
  const hasThem = () => container.resolve(DBSyncSvc).hasGoodsOfShop();
  return (await hasThem()) || ((await awaitNewRecords('goods')) && hasThem());
}

/** For goods that get a price. Rejects, with a message for the user, if the device has only those of another shop. */
export async function requireGoodsOfShop(): Promise<void> {
  if (!(await awaitGoodsOfShop())) throw new Error(i18n.t('goodsOfShopMissing'));
}

/** For a list that opens whole: shows what the device has at once, and then what other devices have added. */
export async function showWithNewRecords(kinds: RecordKind[], show: () => Promise<void>): Promise<void> {
  await show();
  const fetched = await Promise.all(kinds.map(fetchNewRecords));
  if (fetched.includes(true)) await show();
}

/**
 * For a search in the local database that is typed: a text that finds nothing fetches the new records, once. What is
 * typed after it needs no other run, since it finds nothing either.
 */
export class EmptySearch {
  private text?: string;
  private running?: Promise<boolean>;

  constructor(private readonly kind: RecordKind) {}

  /** Call it after each search. Resolves with whether the search may find more now. */
  async mayFindMore(text: string, found: readonly unknown[]): Promise<boolean> {
    if (found.length || !text) {
      this.text = undefined;
      return false;
    }
    if (this.text === undefined || !text.includes(this.text)) {
      this.text = text;
      this.running = fetchNewRecords(this.kind).finally(() => {
        this.running = undefined;
      });
    }
    return this.running ?? false;
  }
}
