/*
 * Puts the list of offered functions on a page whose right-hand header item leads to a layout
 * editor.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { OfferedFunctions } from './OfferedFunctions';

/** Every function, and the way to the editor of the home's layout. */
export function AllFunctionScreen({ navigation }: ScreenProps<'AllFunction'>) {
  const { t } = useTranslation();
  const bizParamsStore = useGlobalData(BizParamsStore);
  // The editor route is chosen at the press and not at render, so a change of the setting while
  // the page is open still counts.
  return (
    <HeaderPage
      titleItem={t('_home.allFunctions')}
      rightItem={t('customizeHome')}
      onRightItemClick={() =>
        navigation.navigate(bizParamsStore.isEnableCustomHome() ? 'HomeCustom' : 'FunctionCustomer')
      }
    >
      <OfferedFunctions />
    </HeaderPage>
  );
}
