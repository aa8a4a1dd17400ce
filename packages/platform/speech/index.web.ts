/*
 * Speaks prompts through the browser's speech synthesis, or stays silent without it.
 */
import type { SpeechPrompt } from './types';

export const speechPrompt: SpeechPrompt = {
  startSpeech(text, language = '') {
    // Some web views have no speech.
    if (typeof speechSynthesis === 'undefined') return;
    const utterance = new SpeechSynthesisUtterance(text);
    utterance.lang = language;
    // Utterances queue up, so a new prompt does not cut off the current one.
    speechSynthesis.speak(utterance);
  },
};
