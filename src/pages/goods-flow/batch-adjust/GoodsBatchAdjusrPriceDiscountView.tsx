/*
 * Shows a bottom sheet that changes prices or the discount for several styles at once. What is
 * typed goes into a store made for the sheet, so it survives a switch between the two tabs. Saving
 * runs through that store; success closes the sheet and tells the caller, while failure leaves it
 * open for another try. The show function at the end mounts it all in a modal and supplies the
 * function that closes it.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { BottomActionBtn } from '@/components/bottom-action-btn/BottomActionBtn';
import type { Navigation } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsBatchAdjusrPriceDiscountStore } from './GoodsBatchAdjusrPriceDiscountStore';

/**
 * The ids must hold at least one style. The caption counts the pieces between commas, so "a,b,c"
 * gives 3, but an empty text would give 1.
 */
interface AdjustSheetProps {
  /** Joined by ",". */
  styleids: string;
  navigation: Pick<Navigation, 'navigate'>;
  /** Called after a successful save. */
  completeHandler(): void;
}

const AdjustSheet = observer(function AdjustSheet(props: AdjustSheetProps & { dismiss(): void }) {
  const { styleids, dismiss } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  const store = useLocalStore<GoodsBatchAdjusrPriceDiscountStore>();
  // The store gets its ids here and not through its constructor. A layout effect runs before the
  // screen is painted, so they are in place before a user can press save.
  useLayoutEffect(() => {
    store.routePram = { styleids };
  }, [store, styleids]);

  // Closes the sheet before navigating, so it doesn't stay above the history page.
  function openHistory() {
    dismiss();
    props.navigation.navigate('GoodsBatchAdjustHistory');
  }

  // The sheet stays open on failure because the store remembers what is left. Suppose two prices
  // and a discount of 0.8 were entered and the discount request fails: the prices are already
  // stored and cleared, so the next press sends just the discount.
  async function save() {
    const { ok } = await runWithLoading(() => store.save(), { success: t('recordSaved') });
    if (!ok) return;
    dismiss();
    props.completeHandler();
  }

  return (
    <View style={[styles.sheet, { height: height * 0.65 }]}>
      <View style={styles.header}>
        <Pressable role="link" style={styles.word} onPress={openHistory}>
          <EText style={styles.link}>{t('adjustmentHistory')}</EText>
        </Pressable>
        <View style={styles.tabs}>
          <TabsView
            animated={false}
            items={store.topItems.map((item) => ({ key: item.key, item }))}
            activeItemIndex={store.topItems.findIndex(({ key }) => key === store.type)}
            onTabItemClick={(_, { item }) => store.setType(item.key)}
          />
        </View>
        <Pressable role="button" style={styles.word} onPress={dismiss}>
          <EText style={styles.cancel}>{t('cancel')}</EText>
        </Pressable>
      </View>
      <ScrollView style={styles.body} keyboardShouldPersistTaps="handled">
        <EText style={styles.caption}>
          {t('_goodsList.styleCount', { count: styleids.split(',').length })}
        </EText>
        {store.type === 'price' ? <Prices store={store} /> : <Discount store={store} />}
      </ScrollView>
      <BottomActionBtn text={t('save')} disabled={!store.canSave} onPress={save} />
    </View>
  );
});

/**
 * Both tabs work on the same store. A malformed price therefore keeps the save button disabled
 * while the discount tab is showing as well.
 */
type TabProps = { store: GoodsBatchAdjusrPriceDiscountStore };

/**
 * Lists the prices the user may edit. An empty field means unchanged and shows no warning. Of
 * typed texts, "12." and ".5" pass, while "1,5" and "-1" are marked as wrong.
 */
const Prices = observer(function Prices({ store }: TabProps) {
  const { t } = useTranslation();
  return store.editablePrices.map(({ priceType, name }) => (
    <FormEditCell
      key={priceType}
      type="input"
      arrowHidden
      keyboardType="decimal-pad"
      maxLength={12}
      title={name}
      placeholder={t('_goodsList.unchanged')}
      value={store.priceTexts.get(priceType) ?? ''}
      warnText={store.isPriceWrong(priceType) ? t('_goodsList.badPrice') : undefined}
      onInput={(text) => store.setPriceText(priceType, text)}
    />
  ));
});

/**
 * The value is typed in a dialog and reaches the store on confirmation, so a half-typed discount
 * is never held there.
 */
const Discount = observer(function Discount({ store }: TabProps) {
  const { t } = useTranslation();
  const title = t('discount');
  return (
    <FormEditCell
      title={title}
      value={store.discountData.value?.toString()}
      placeholder={`${t('inputOne', { name: title })}(0 ~ 1)`}
      onItemClick={() =>
        alertHelper.alertInput({
          title,
          defaultValue: store.discountData.value?.toString(),
          keyboardType: 'numeric',
          // A text outside the range leaves the earlier discount as it was: after 0.8, typing 85
          // keeps 0.8. An empty text clears it.
          confirmHandler: (text) => store.updateDiscountValue(text),
        })
      }
    />
  );
});

const GoodsBatchAdjusrPriceDiscountView = withLocalStore(AdjustSheet, GoodsBatchAdjusrPriceDiscountStore);

/** Opens the sheet that sets the prices or the discount of several styles. */
export function show(props: AdjustSheetProps): void {
  // The dismiss callback refers to the sheet constant being assigned here. That works because it
  // runs on a later press, when show has already returned. Taps on the mask and swipes are turned
  // off, so they don't discard what was typed.
  const sheet = slideModal.show(
    <GoodsBatchAdjusrPriceDiscountView {...props} dismiss={() => sheet.hide()} />,
    {
      slideModalType: 'bottom',
      maskClosable: false,
      isSwipeable: false,
    },
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    sheet: { flexShrink: 1, backgroundColor: colors.primaryBackgroundColor },
    header: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    word: { minHeight: 44, justifyContent: 'center', paddingHorizontal: space.hSpacingSm },
    link: { fontSize: fonts.sizeBase, color: colors.blueColor },
    cancel: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    tabs: { flex: 1 },
    body: { backgroundColor: colors.primaryGroupBackgroundColor },
    caption: {
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });
