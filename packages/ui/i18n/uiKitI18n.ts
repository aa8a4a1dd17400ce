import { i18n } from '@client/base/i18n/i18n';

/** The kit's texts are in the client's language packs and follow its language. */
export const uiKitI18n: Pick<typeof i18n, 'locale' | 'translations' | 't'> = i18n;
