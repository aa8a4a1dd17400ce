/*
 * Records prompts in order instead of speaking them; the language is not kept.
 */
import type { SpeechPrompt } from './types';

class SpeechSimulator implements SpeechPrompt {
  spoken: string[] = [];

  startSpeech(text: string) {
    this.spoken.push(text);
  }
}

export const speechPrompt = new SpeechSimulator();
