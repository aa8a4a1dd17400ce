import { i18n } from '@client/base/i18n/i18n';
import { choiceRow, option } from '@/components/list-filter/rowMakers';

/** Chooses debts or credits. Their codes differ between the parameters. */
export const signRow = (key: string, title: string, codes: { debts: string; credits: string }) =>
  choiceRow(
    key,
    title,
    option(i18n.t('all'), '', true),
    option(i18n.t('debt'), codes.debts),
    option(i18n.t('creditBalance'), codes.credits),
  );
