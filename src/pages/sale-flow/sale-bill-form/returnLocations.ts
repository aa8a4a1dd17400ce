/*
 * Fills in storage locations on return lines that lack one, and can strip them again. The fill
 * reads the user's setting, then either asks for the last locations by style, colour and size, or
 * puts the default location on the lines. It changes the form through updateLines and keeps no
 * state of its own.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { isFlag } from '@client/base/storage/shapes';
import { toError } from '@client/platform/crash-report/toError';
import { type BillLine, getSKUKey, joinSkuKey } from '@/billing/lines/billLine';
import { getLastLocationCacheKey } from '@/billing/tools/toolSettingKeys';
import { InvLocatApi } from '@/core/api/InvLocatApi';
import { UserStore } from '@/core/session/UserStore';

interface LocatedForm {
  readonly skus: readonly BillLine[];
  updateLines(change: (line: BillLine) => BillLine): void;
}

const NO_LOCATION = -1;

/**
 * The default covers undefined alone: a null id becomes 0 and counts as a location, while the text
 * '-1' counts as none. A line that was filled automatically is not touched again.
 */
const needsLocation = ({ wmsLocatId = NO_LOCATION, wmsLocatAutoLoaded }: BillLine) =>
  Number(wmsLocatId) === NO_LOCATION && !wmsLocatAutoLoaded;

/** The user's setting that returned goods go back to the location where they were last shelved. */
export const loadFillLastShelfLocation = async (): Promise<boolean> =>
  Boolean(await loadStored(getLastLocationCacheKey(container.resolve(UserStore).user?.id), isFlag));

async function lastLocations(lines: readonly BillLine[]) {
  const { data } = await container.resolve(InvLocatApi).getGoodsSkuLoction({
    jsonParam: lines.map((line) => ({
      styleId: line.mat_propdres_styleid,
      colorId: line.mat_propdres_colorid,
      sizeId: line.mat_propdres_sizeid,
    })),
  });
  return new Map(
    (data?.rows ?? []).map(({ styleId, colorId, sizeId, locatId, locatName }) => [
      joinSkuKey(styleId, colorId, sizeId),
      { wmsLocatId: locatId, wmsLocatName: locatName, wmsLocatAutoLoaded: true },
    ]),
  );
}

/** Gives the lines of a restocked return that have no storage location one. Never rejects. */
export async function fillReturnLocations(form: LocatedForm): Promise<void> {
  const waiting = form.skus.filter(needsLocation);
  if (!waiting.length) return;
  try {
    const found = (await loadFillLastShelfLocation()) ? await lastLocations(waiting) : undefined;
    const byDefault = { wmsLocatId: NO_LOCATION, wmsLocatName: i18n.t('defaultLocation') };
    // The lines are checked again, since they may have changed during the requests. With the
    // setting on, a line whose SKU has no last location keeps its values and does not get the
    // default.
    form.updateLines((line) =>
      needsLocation(line) ? { ...line, ...(found ? found.get(getSKUKey(line)) : byDefault) } : line,
    );
  } catch (error) {
    kwlog(`加载仓位信息失败:${toError(error).message}`);
  }
}

/**
 * The flag is reset too, or needsLocation would go on skipping the line.
 */
export const withoutLocation = ({ wmsLocatId, wmsLocatName, ...line }: BillLine): BillLine => ({
  ...line,
  wmsLocatAutoLoaded: false,
});
