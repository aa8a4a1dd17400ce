/*
 * Shows the common picker screen with a body of its own, Sepstoretabview, in place of the plain
 * list. Both work on the same ShopSelectStore, which withLocalStore provides around them.
 */
import { withLocalStore } from '@client/base/container/storeContainer';
import { EntitysSelectScreen } from '@/components/entity-picker/EntitysSelectScreen';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { Sepstoretabview } from './Sepstoretabview';
import { ShopSelectStore } from './ShopSelectStore';

/** The shop picker. */
export const DiyView = withLocalStore(function DiyView({ navigation, route }: ScreenProps<'ShopSelect'>) {
  // The handler goes to the body, which calls it for a single choice only.
  const { completeHanlder, options } = route.params ?? {};
  return (
    <EntitysSelectScreen
      navigation={navigation}
      route={route}
      renderBody={(loading) => (
        <Sepstoretabview
          navigation={navigation}
          loading={loading}
          onItemClick={completeHanlder}
          showSepStoreData={options?.showSepStoreData}
          tabStyle={options?.tabStyle}
        />
      )}
    />
  );
}, ShopSelectStore);
