import { inLanguage, type Language, type Wording } from './wording';

/** Thrown by a handler to refuse a request. A plain string is for errors that only developers see. */
export class Refusal extends Error {
  constructor(
    private readonly wording: Wording | string,
    readonly code = -1,
    readonly fields: Record<string, unknown> = {},
  ) {
    super(typeof wording === 'string' ? wording : inLanguage(wording, 'en'));
  }

  toResponse(language: Language) {
    const msg = typeof this.wording === 'string' ? this.wording : inLanguage(this.wording, language);
    return { code: this.code, msg, ...this.fields };
  }
}
