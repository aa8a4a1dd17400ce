/** A language that the user chose on the device; parts that the device doesn't tell are null. */
export interface DeviceLanguage {
  /** As in "zh". */
  languageCode: string | null;
  /** As in "Hant". */
  languageScriptCode: string | null;
  /** As in "HK". */
  regionCode: string | null;
}
