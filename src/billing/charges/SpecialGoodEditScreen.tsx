/*
 * Shows the kinds held by `SpecialGoodsEditStore`, each with a switch, and opens a form to add or
 * edit one. A switch saves through the store, which then replaces that one kind in its list, while
 * a save in the form loads the whole list again. The opener of the page may pass two callbacks:
 * `completeHanlder` runs after each successful change, `editCompleteHandler` when the page goes
 * away.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import type { SpecialGoods } from '@client/contract/specialGoods';
import { Switch } from '@client/ui/switch/Switch';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ChargeKindRow } from './ChargeKindRow';
import { SpecialGoodsEditStore } from './SpecialGoodsEditStore';
import { useKindsLoad } from './useKindsLoad';

const SpecialGoodEditPage = observer(function SpecialGoodEditPage({
  navigation,
  route,
}: ScreenProps<'SpecialGoodsEdit'>) {
  const { completeHanlder, editCompleteHandler } = route.params ?? {};
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<SpecialGoodsEditStore>();
  const { load, isLoaded, hasFailed } = useKindsLoad(store);

  const onClosed = useLatestCallback(() => editCompleteHandler?.());
  // Does nothing on mount; its cleanup reports the closing, whichever way the page was left. The
  // cleanup also runs when `onClosed` changes, so an inline function here would report a closing
  // after every render.
  useEffect(() => () => onClosed(), [onClosed]);

  // `delflag` runs opposite to the switch: on is "0", off is "1". The switch shows the store's
  // value, which changes after the save has succeeded, so a failed save leaves it where it was.
  const switchKind = async (kind: SpecialGoods, isOn: boolean) => {
    const { ok } = await runWithLoading(() =>
      store.disableSpecialGoods({ ...kind, delflag: isOn ? '0' : '1' }),
    );
    if (ok) completeHanlder?.();
  };

  // Without a kind the form adds one, as from the header's button.
  const openKind = (kind?: SpecialGoods) =>
    navigation.navigate('SpecialGoodsDetailEdit', {
      kind,
      completeHanlder: () => {
        // The list needs loading again because the form may have added a kind or renamed one. The
        // load is not awaited, so the caller is told before the new list is here.
        void load();
        completeHanlder?.();
      },
    });

  // The two empty views need an empty list and a finished or failed load, so neither appears while
  // the first load is under way. A reload that fails leaves the rows as they are.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('chargeKinds')}
        needHomeBackItem={false}
        // As the first page of a side panel, going back closes the panel.
        alwaysShowBackItem
        rightItem={t('addButton')}
        onRightItemClick={() => openKind()}
      />
      <ScrollView>
        {store.items.map((kind) => (
          <ChargeKindRow key={kind.id} kind={kind} onPress={() => openKind(kind)}>
            <Switch
              aria-label={kind.name}
              value={numberOf(kind.delflag) === 0}
              onChange={(isOn) => switchKind(kind, isOn)}
            />
          </ChargeKindRow>
        ))}
        {!store.items.length && isLoaded && <EmptyView />}
        {!store.items.length && hasFailed && (
          <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={load} />
        )}
      </ScrollView>
    </View>
  );
});

/** Lists the kinds of other charges and switches them on and off. */
export const SpecialGoodEditScreen = withLocalStore(SpecialGoodEditPage, SpecialGoodsEditStore);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({ page: { flex: 1, backgroundColor: colors.primaryBackgroundColor } });
