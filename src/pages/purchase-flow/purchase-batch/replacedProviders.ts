import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { Amount, BillLine } from '@/billing/lines/billLine';

export const MAX_MISMATCH_STYLES = 10;

export interface GoodsProvider {
  id: string;
  name: string;
  discount?: Amount;
}

/** The provider that a style has now, if it differs from the line's. One that is not on the device has no name. */
export function newProviderOf(
  line: BillLine,
  providers: ReadonlyMap<string, GoodsProvider>,
): GoodsProvider | undefined {
  const provider = providers.get(String(line.mat_propdres_styleid));
  const isReplaced = isIdSet(line.mainDwid) && provider?.name && provider.id !== String(line.mainDwid);
  return isReplaced ? provider : undefined;
}

/** The names of the styles whose provider has changed, each once. */
export const changedStyleNames = (
  lines: readonly BillLine[],
  providers: ReadonlyMap<string, GoodsProvider>,
): string[] => [
  ...new Map(
    lines
      .filter((line) => newProviderOf(line, providers))
      .map((line) => [
        String(line.mat_propdres_styleid),
        line.show_mat_propdres_styleid || line.mat_propdres_style_name || String(line.mat_propdres_styleid),
      ]),
  ).values(),
];

/** The first names, and how many there are in all if some are left out. */
export function formatMismatchStyles(
  names: readonly string[],
  separator: string,
  tail: (total: number) => string,
  longest = MAX_MISMATCH_STYLES,
): string {
  const shown = names.slice(0, longest).join(separator);
  return names.length > longest ? shown + tail(names.length) : shown;
}

/** Tells the user which styles were moved to the provider that they have now. */
export const replacedProvidersText = (names: readonly string[]): string => {
  const { t } = i18n;
  const more = (total: number) => t('batch_temp_provider_mismatch_more', { total });
  const styles = formatMismatchStyles(names, t('batch_temp_provider_mismatch_sep'), more);
  return t('batch_temp_provider_mismatch', { styles });
};
