import type { PageInfo } from './types';

/** Android takes the language from the system and shows no page title. */
export const pageInfo: PageInfo = { setLanguage() {}, showTitle: () => () => {} };
