import { toast } from '@client/base/dialogs/toast';
import type { Localization } from '@client/base/i18n/localization';
import type { Navigation } from '@/core/navigation/Navigation';
import type { HomeFunction } from '@/core/params/catalogues';
import { isGranted, type RightsHolder } from './functionRights';

interface Surroundings extends RightsHolder {
  navigation: Pick<Navigation, 'navigate'>;
  t: Localization['t'];
}

/** Opens a function, or tells the user whom to ask for permission. */
export function handleFunctionItemClick(item: HomeFunction, { navigation, t, ...rights }: Surroundings) {
  if (isGranted(item, rights)) navigation.navigate(item.screen, item.payLoad);
  else toast.show(t('Eg3ckw'));
}
