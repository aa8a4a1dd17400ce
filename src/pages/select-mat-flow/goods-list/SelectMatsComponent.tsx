import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { SelectMatsStore } from '../list/SelectMatsStore';
import { BaseSelectMatsScreen, type SelectMatsProps } from './BaseSelectMatsScreen';

/** The goods list with a store of its own, for a page or a modal that embeds it. It follows new parameters. */
export const SelectMatsComponent = withLocalStore(function SelectMatsComponent(props: SelectMatsProps) {
  return <BaseSelectMatsScreen {...props} store={useLocalStore<SelectMatsStore>()} />;
}, SelectMatsStore);
