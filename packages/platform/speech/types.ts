export interface SpeechPrompt {
  /** Speaks a text aloud, after those that are still being spoken. `language` is a tag such as "zh-Hans". */
  startSpeech(text: string, language?: string): void;
}
