/*
 * Speaks prompts on a phone through `expo-speech`.
 */
import { speak } from 'expo-speech';
import type { SpeechPrompt } from './types';

export const speechPrompt: SpeechPrompt = {
  startSpeech: (text, language) => speak(text, { language }),
};
