/** Where the filters of the client differ: one engine serves separate filter stores and both kinds of paged list. */
export interface FilterRules {
  /** A chosen 0 or false is sent, too. */
  sendsZero: boolean;
  sendsMultiSelect: boolean;
  /** Sends ranges of days without quick choices. */
  sendsPlainDates: boolean;
  /** "billno" is set to a range from outside. */
  hasBillNoRange: boolean;
  /** Default values mark the matching option of a row. */
  marksDefaultOptions: boolean;
  /** When default values have the store build its rows anew. */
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
