/*
 * Lets the user choose, order and mark as required the fields of the goods form. The store
 * supplies sections of rows, which the page flattens into a single sortable column with the group
 * headers among the fields. Taps and drags change only the store, and nothing reaches the server
 * until the user saves or resets. Both of these then call the route's completion handler, so that
 * the page before can react. Opening, saving and resetting are also reported as usage events.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { useGuardedHandler } from '@client/base/util/useGuardedHandler';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { lazy, memo, Suspense, useCallback, useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type GoodsFieldRow, GoodsPropsCustomStore, isHeader } from './GoodsPropsCustomStore';

/**
 * The grid's module is imported when the grid is first rendered, and Suspense shows loading rows
 * until then. `lazy` expects a default export, so the named one is wrapped.
 */
const ScrollingSortableGrid = lazy(async () => ({
  default: (await import('@client/vek-component/gestures/gestureControls')).ScrollingSortableGrid,
}));

/**
 * Draws a group header or a field. `memo` skips a row whose object is unchanged, which works
 * because `changeRow` in FieldLayoutStore copies only the row it changes and keeps the others.
 */
const Row = memo(function Row({ row, store }: { row: GoodsFieldRow; store: GoodsPropsCustomStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { key, title, isSelected, isRequire, skipSelect, skipRequire } = row;
  // A field with `skipSelect` looks ticked whatever is stored. With `isSelected` false it still
  // shows a faded tick, and a tap only explains that the field is always shown.
  const checked = Boolean(isSelected || skipSelect);
  const handle = (
    <View style={styles.handle}>
      <IconFont name="drag" size={20} color={colors.secondaryInfoColor} />
    </View>
  );

  // A header's key doubles as its group number in the title. Header '1' has no handle, in line
  // with `isFixed` below, so a group header stays at the top.
  if (isHeader(row)) {
    return (
      <View style={[styles.row, styles.header]}>
        <EText style={[styles.title, styles.bold]}>{t('groupPrefix') + key}</EText>
        {key !== '1' && handle}
      </View>
    );
  }
  // The button for required or optional appears only for a field that the user has ticked and that
  // allows the choice. The star needs just a ticked box and `isRequire`, so an always shown field
  // can have one too.
  return (
    <View style={styles.row}>
      <Pressable
        role="checkbox"
        aria-checked={checked}
        style={styles.choice}
        onPress={() =>
          skipSelect ? alertHelper.alert(t('fieldAlwaysShown')) : store.chgItemSelectStatus(key, !isSelected)
        }
      >
        <CheckBox checked={checked} style={skipSelect && styles.fixed} />
        <EText numberOfLines={2} style={styles.title}>
          {title}
          {checked && isRequire && <EText style={styles.star}> *</EText>}
        </EText>
      </Pressable>
      {isSelected && !skipSelect && !skipRequire && (
        <Pressable
          role="button"
          testID={`require-${key}`}
          style={styles.toggle}
          onPress={() => store.chgItemRequireStatus(key, !isRequire)}
        >
          <EText style={[styles.toggleText, isRequire && { color: colors.tertiaryInfoColor }]}>
            {t(isRequire ? 'makeOptional' : 'makeRequired')}
          </EText>
        </Pressable>
      )}
      {handle}
    </View>
  );
});

const GoodsPropsCustom = observer(function GoodsPropsCustom({ route }: ScreenProps<'GoodsPropsCustom'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<GoodsPropsCustomStore>();
  const { userStore } = store;
  // Kept stable across renders, so that WhenLoaded is not handed a new function each time.
  const load = useCallback(() => store.getSelfView(), [store]);
  const track = useCallback(
    (key: string) => userStore.buryingPointSvc.sendBuyingPointMessage({ key }),
    [userStore],
  );
  // An effect may return only a cleanup function, so `void` drops the result of the call.
  useEffect(() => void track('goods-porps-customize'), [track]);
  // Holds headers and fields of all sections by key, in their present order. The grid handles only
  // keys, and this map turns them back into rows for drawing and sorting. It relies on keys being
  // unique across sections, as a repeated one would replace the earlier row.
  const rows = new Map(store.propItems.flat().map((row) => [row.key, row]));

  // Runs at the start of each drag, but shows the hint only while no flag is stored. The key
  // contains the user's identifier, so another user on the same device gets the hint as well.
  async function hintOnce() {
    const key = `${userStore.getUserIdentifier()}-promptGoodsPropsSort`;
    const wasShown = await loadStored(key, isFlag);
    if (wasShown === true) return;
    const options = { title: t('hint'), confirmTitle: t('Iknow'), needCancel: false };
    alertHelper.alertConfirm(t('dragFieldsHint'), undefined, undefined, options);
    // Stored without waiting for the user to confirm the hint.
    await localStorage.save({ key, data: true });
  }

  async function reset() {
    // Sent before the outcome is known, so failed resets are counted too, whereas a save is
    // reported only after it succeeds.
    track('goods-porps-customize-reset');
    const { ok } = await runWithLoading(() => store.resetSelfView(), {
      success: t('standardLayoutRestored'),
      failure: () => toast.show(t('actionFailed')),
    });
    // After a failure the stored layout counts as unchanged, so the page before is not told
    // anything.
    if (ok) route.params?.completeHandler?.();
  }

  const save = useGuardedHandler(async () => {
    try {
      await store.saveSelfView();
    } catch {
      toast.show(t('fieldLayoutSaveFailed'));
      // Leaves before the usage event, the success toast and the completion handler, which belong
      // to a finished save. The choices stay in the store for another try.
      return;
    }
    track('goods-porps-customize-save');
    toast.success(t('recordSaved'));
    route.params?.completeHandler?.();
  }, 0);

  // Reset and save appear only once rows have loaded, as `saveRecord` would refuse to store a
  // layout without them. After a drag, the sorted keys are mapped back to rows, and a key without
  // a row is dropped.
  return (
    <HeaderPage
      titleItem={store.title}
      onGoBack={askBeforeLeaving(store)}
      rightItem={
        store.isLoaded && (
          <View style={styles.words}>
            <HeaderWord
              text={t('reset')}
              onPress={() =>
                alertHelper.alertConfirm(t('confirmResetFieldLayout'), reset, undefined, { title: t('hint') })
              }
            />
            <HeaderWord text={t('save')} onPress={() => save()} />
          </View>
        )
      }
    >
      <WhenLoaded load={load}>
        <Suspense fallback={<LoadingRows />}>
          <ScrollingSortableGrid
            contentStyle={styles.column}
            cells={[...rows.keys()]}
            columns={1}
            gap={0}
            isFixed={(key) => key === '1'}
            renderCell={(key) => {
              // The grid may ask for a key that the map does not hold, in which case nothing is
              // drawn.
              const row = rows.get(key);
              return row && <Row row={row} store={store} />;
            }}
            onDragChange={(isDragging) => isDragging && hintOnce()}
            onSorted={(keys) => store.chgItemsSortStatus(keys.flatMap((key) => rows.get(key) ?? []))}
          />
        </Suspense>
      </WhenLoaded>
    </HeaderPage>
  );
});

export const GoodsPropsCustomScreen = withLocalStore(GoodsPropsCustom, GoodsPropsCustomStore);

/**
 * A function of the theme, so that `useStyles` can supply its colours, fonts and spacing. The
 * width limit on `toggle` keeps a long translation from crowding out the field's title.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    words: { flexDirection: 'row', alignItems: 'center' },
    column: { ...pageColumn, paddingBottom: 44 },
    row: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      paddingLeft: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    header: { backgroundColor: colors.primaryGroupBackgroundColor },
    choice: { flex: 1, minHeight: 49, flexDirection: 'row', alignItems: 'center', gap: 10 },
    fixed: { opacity: 0.3 },
    title: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    bold: { fontWeight: '600' },
    star: { color: colors.dangerColor },
    toggle: { minHeight: 44, maxWidth: '40%', justifyContent: 'center', paddingHorizontal: 8 },
    toggleText: { textAlign: 'right', fontSize: fonts.sizeAssist, color: colors.blueColor },
    handle: { width: 40, alignItems: 'center' },
  });
