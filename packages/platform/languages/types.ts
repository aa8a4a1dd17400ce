/** A language from the device settings. Unknown parts are null. */
export interface DeviceLanguage {
  /** E.g. "zh". */
  languageCode: string | null;
  /** E.g. "Hant". */
  languageScriptCode: string | null;
  /** E.g. "HK". */
  regionCode: string | null;
}

/** The last active language. Unlike other stored values, it can be read synchronously. */
export interface LastLanguage {
  get(): string | undefined;
  set(tag: string): void;
}
