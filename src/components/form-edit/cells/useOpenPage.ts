import { NavigationContext, StackActions } from '@react-navigation/native';
import { useContext } from 'react';
import { master_push } from '@/app/navigation/masterDetailNav';
import type { OpenPage } from './openPicker';

/** Opens a page over the one that the caller stands on, in the same pane or sheet. */
export function useOpenPage(): OpenPage {
  const navigation = useContext(NavigationContext);
  return (route, params) => {
    if (navigation) navigation.dispatch(StackActions.push(route, params));
    else master_push(route, { ...params });
  };
}
