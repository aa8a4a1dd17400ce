import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Localization } from '@client/base/i18n/localization';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { Navigation } from '@/core/navigation/Navigation';
import type { RouteName } from '@/core/navigation/RouteParamList';
import type { HomeFunction } from '@/core/params/catalogues';
import { UserStore } from '@/core/session/UserStore';
import { specialFuncCheckHandler } from '@/hooks/useSpecialFuncPrevCheck/useSpecialFuncPrevCheck';
import { currentRights, isGranted, type RightsHolder } from './functionRights';
import { resolveFunctionItemPayLoad } from './resolveFunctionItemPayLoad';

interface FunctionContext extends RightsHolder {
  /** Returns false to stop, after telling the user why. */
  checkHandler(screen: RouteName): boolean;
  navigation: Pick<Navigation, 'navigate'>;
  t: Localization['t'];
  /** Checks the item's rights before `checkHandler` instead of after it. */
  rightsFirst?: boolean;
}

/** Opens a function, or tells the user why it cannot be opened. */
export function handleFunctionItemClick(item: HomeFunction, context: FunctionContext): void {
  const { checkHandler, navigation, t, rightsFirst } = context;
  const passesPrevCheck = () => checkHandler(item.screen);
  const hasRights = () => {
    if (isGranted(item, context)) return true;
    toast.show(t('askManagerForPermission'));
    return false;
  };
  if (!(rightsFirst ? hasRights() && passesPrevCheck() : passesPrevCheck() && hasRights())) return;

  const needsFactoryUrl =
    item.key === 'FactoryNewCollaboration' && item.screen === 'WebView' && !item.payLoad;
  if (needsFactoryUrl && !container.resolve(UserStore).basicDictModel.factoryErpUrlNew) {
    toast.show(t('factorySystemNotSetUp'));
    kwlog('FactoryNewCollaboration: factoryErpUrlNew is missing');
    return;
  }
  navigation.navigate(item.screen, resolveFunctionItemPayLoad(item));
}

/** Opens a function on the main stack, as a tap on a grid cell does. */
export function openFunctionItem(item: HomeFunction, navigate = master_navigate): void {
  handleFunctionItemClick(item, {
    ...currentRights(),
    checkHandler: specialFuncCheckHandler,
    navigation: { navigate },
    t: i18n.t,
    rightsFirst: true,
  });
}
