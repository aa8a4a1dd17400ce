import { modelId } from 'expo-device';
import { Platform, Settings } from 'react-native';

const DUO_MODELS = ['iPhone19,4'];

/** `isMarked` reads an app setting that marks models which are not in the list yet. */
export function isFoldablePhone(os: string, model: string, isMarked: () => boolean): boolean {
  if (os !== 'ios') return false;
  try {
    return DUO_MODELS.includes(model) || (model.startsWith('iPhone') && isMarked());
  } catch {
    return false;
  }
}

export const isDuoModel = (): boolean =>
  isFoldablePhone(Platform.OS, String(modelId), () => Boolean(Settings.get('VEKFoldablePhone')));
