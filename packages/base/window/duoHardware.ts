import { modelId } from 'expo-device';
import { Platform, Settings } from 'react-native';

const DUO_MODELS = ['iPhone19,4'];

let duo: boolean | undefined;

function detect(): boolean {
  if (Platform.OS !== 'ios') return false;
  try {
    const model = String(modelId);
    if (DUO_MODELS.includes(model)) return true;
    return model.startsWith('iPhone') && Boolean(Settings.get('VEKFoldablePhone'));
  } catch {
    return false;
  }
}

/** Whether the client runs on a foldable phone; worked out once. */
export function isDuoHardware(): boolean {
  duo ??= detect();
  return duo;
}
