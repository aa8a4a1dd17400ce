import {
  StoreContainerContext,
  useModuleStore,
  withModuleStore,
} from '@client/base/container/storeContainer';
import { useContext } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SelectMatsStore } from '../list/SelectMatsStore';
import { BaseSelectMatsScreen } from './BaseSelectMatsScreen';
import { SelectMatsComponent } from './SelectMatsComponent';

const WithSharedStore = withModuleStore(function SelectMats(props: ScreenProps<'SelectMats'>) {
  return <BaseSelectMatsScreen {...props} store={useModuleStore<SelectMatsStore>()} />;
}, SelectMatsStore);

/** The page of the route. While it picks lines for a bill it shares its store with the colour and size page. */
export function SelectMatsScreen(props: ScreenProps<'SelectMats'>) {
  // A module store cannot be nested in the store container of a page that hosts a pane.
  const isNested = useContext(StoreContainerContext) !== null;
  return isNested || props.route.params?.mode ? (
    <SelectMatsComponent {...props} />
  ) : (
    <WithSharedStore {...props} />
  );
}
