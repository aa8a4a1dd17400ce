import { CommonActions } from '@react-navigation/native';
import type { Navigation } from '@/core/navigation/Navigation';
import type { RouteName } from '@/core/navigation/RouteParamList';
import type { BillSuccessConfig } from '../save/BillSuccessConfig';

/** Opens the success page so that going back never returns to the saved form or its settlement. */
export function replaceFormBySuccess(navigation: Navigation, form: RouteName, config: BillSuccessConfig) {
  navigation.dispatch((state) => {
    const kept = state.routes.filter(({ name }) => name !== form && name !== 'BillSettlement');
    const success = { key: `BillSuccess-${config.pk}`, name: 'BillSuccess', params: { config } };
    return CommonActions.reset({ ...state, index: kept.length, routes: [...kept, success] });
  });
}
