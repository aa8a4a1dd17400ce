export type Language = 'zh' | 'en';

/** A name or message in both languages of the sample companies. */
export type Wording = readonly [zh: string, en: string];

export const inLanguage = ([zh, en]: Wording, language: Language) => (language === 'en' ? en : zh);
