/*
 * Renders a list picker as a full page, with a navigation header above the list view and one
 * store, taken from the surrounding container, feeding both. The opening route parameters go into
 * the store during set-up, and the page stays blank until that is done. From then on the header
 * shows the store's title and buttons, while the list view receives the store together with the
 * callbacks from the route.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { useSetUp } from '@/hooks/useSetUp';
import type { EntitysSelectBaseStore, PickerEntity } from './EntitysSelectBaseStore';
import { EntitysSelectView, type EntitysSelectViewProps } from './EntitysSelectView';
import { PickerHeaderButtons } from './PickerHeaderButtons';
import type { PickerParams } from './PickerParams';

interface EntitysSelectScreenProps<Entity extends PickerEntity>
  extends Pick<EntitysSelectViewProps<Entity>, 'navigation' | 'renderBody'> {
  route: { params?: PickerParams<Entity> };
}

/** The screen of every list picker. Bind it to a picker store with `withLocalStore`. */
export const EntitysSelectScreen = observer(function EntitysSelectScreen<Entity extends PickerEntity>({
  navigation,
  route: { params = {} },
  renderBody,
}: EntitysSelectScreenProps<Entity>) {
  const { t } = useTranslation();
  const store = useLocalStore<EntitysSelectBaseStore<Entity>>();
  // State keeps the parameters of the first render, so set-up works with one fixed object even
  // though `params = {}` creates a new one on each render without parameters. The callbacks passed
  // to the view below are read from the current `params` instead.
  const [openingParams] = useState(params);
  const isSetUp = useSetUp(store, () => store.setRouteParam(openingParams));
  // Hooks have to stay above this return, because React needs the same hooks in the same order on
  // each render.
  if (!isSetUp) return null;
  // The back word and the header's `onGoBack` share this question, and the back word leaves only
  // if the answer is truthy.
  const askToLeave = askBeforeLeaving(store);

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={store.title}
        leftItem={
          navigation.canGoBack() && (
            <HeaderWord
              text={t('backButton')}
              onPress={() => askToLeave((leave) => leave && navigation.goBack())}
            />
          )
        }
        onGoBack={askToLeave}
        rightItem={<PickerHeaderButtons items={store.navRightItems} navigation={navigation} />}
      />
      <PaneSafeAreaView edges={store.canMultiple ? SIDES : [...SIDES, 'bottom']} style={styles.page}>
        <EntitysSelectView
          store={store}
          navigation={navigation}
          completeHanlder={params.completeHanlder}
          render={params.render}
          filterIDs={params.filterIDs}
          renderBody={renderBody}
        />
      </PaneSafeAreaView>
    </View>
  );
});

/** The confirm bar clears the bottom edge itself. */
const SIDES = ['left', 'right'] as const;

const styles = StyleSheet.create({ page: { flex: 1 } });
