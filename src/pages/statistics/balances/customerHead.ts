import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';

/** A customer's name above facts such as the phone number. Facts without a value are left out. */
export const customerHead = (
  title: string,
  facts: readonly (readonly [label: TextKey, value?: string])[],
) => ({
  header: {
    title,
    subTitle: facts
      .flatMap(([label, value]) => (value ? i18n.t('labelValue', { label: i18n.t(label), value }) : []))
      .join('  '),
  },
});
