/**
 * Behaviour that differs between the users of the filter engine: standalone filter stores and both kinds of
 * paged list.
 */
export interface FilterRules {
  /** A chosen 0 or false is sent, too. */
  sendsZero: boolean;
  sendsMultiSelect: boolean;
  /** Sends date ranges that have no quick choices. */
  sendsPlainDates: boolean;
  /** "billno" can be set to a range from outside. */
  hasBillNoRange: boolean;
  /** Default values select the matching option of a row. */
  marksDefaultOptions: boolean;
  /** When setting default values rebuilds the rows. */
  rebuildsForDefaults: 'always' | 'knownKeys' | 'never';
}

export const SLIDE_FILTER_RULES: FilterRules = {
  sendsZero: true,
  sendsMultiSelect: true,
  sendsPlainDates: false,
  hasBillNoRange: true,
  marksDefaultOptions: true,
  rebuildsForDefaults: 'always',
};

export const PAGE_TABLE_RULES: FilterRules = {
  sendsZero: false,
  sendsMultiSelect: false,
  sendsPlainDates: false,
  hasBillNoRange: false,
  marksDefaultOptions: false,
  rebuildsForDefaults: 'knownKeys',
};

export const PAGE_TABLE_EXT_RULES: FilterRules = {
  ...PAGE_TABLE_RULES,
  sendsPlainDates: true,
  rebuildsForDefaults: 'never',
};
