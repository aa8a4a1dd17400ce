/*
 * Lets a user add or deduct points for one customer, with the earlier operations listed below the
 * form. The page, the form and the table share one CustomerScoreAdjustEditStore supplied by the
 * wrapper at the end. Input goes into the store through `edit`, and nothing is sent before the
 * save button is pressed. A successful save leaves the page, while undoing a clearing stays on it.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { InputValidatorType } from '@client/vek-component/form-edit-cell/InputValidatorType';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CustomerScoreAdjustEditStore } from './CustomerScoreAdjustEditStore';
import { ScoreHead, ScoreRowView } from './ScoreViews';
import { useScoreList } from './useScoreList';

/**
 * Hands the store on without reading the form fields itself. They are read in AdjustmentForm,
 * which is the observer that redraws while the user types.
 */
function CustomerScoreAdjustEdit({ navigation, route: { params } }: ScreenProps<'CustomerScoreAdjustEdit'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<CustomerScoreAdjustEditStore>();
  // Gives the store its customer and reloads it on the customer changed event. The store emits
  // that event after a save or an undo, which is how the history below gets refreshed.
  useScoreList(store, params.dwid);

  async function save() {
    Keyboard.dismiss();
    const { ok } = await runWithLoading(() => store.save(), { success: t('changesSaved') });
    // After a failure the page stays open with the input kept, so the user can correct it and save
    // again. The `canGoBack` check covers a page that has nothing beneath it in the navigation
    // stack.
    if (ok && navigation.canGoBack()) navigation.goBack();
  }

  // Runs only after the user confirms. The row needs no update here, because the store's event
  // triggers a reload of the list.
  const undo = (id: string) =>
    alertHelper.alertConfirm(t('_score.undoClearing'), () =>
      runWithLoading(() => store.undoClearing(id), { success: t('undone') }),
    );

  return (
    <HeaderPage
      titleItem={t('_score.adjust')}
      onGoBack={askBeforeLeaving(store)}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('save')} onPress={save} />
        </FootBar>
      }
    >
      <View style={styles.column}>
        <AdjustmentForm store={store} name={params.show_dwid} />
        <EText style={styles.caption}>{t('operationHistory')}</EText>
        <PageTableView
          store={store}
          onRenderItemHandler={({ item }) => <ScoreRowView row={item.originData} onUndo={undo} />}
        />
      </View>
    </HeaderPage>
  );
}

/**
 * Must be an observer, since the resulting points follow each keystroke. With 20 current points,
 * deducting 5 shows 15. The length limit of 9 agrees with the store, which accepts one to nine
 * digits, so a change to one needs the same change in the other.
 */
const AdjustmentForm = observer(function AdjustmentForm(props: {
  store: CustomerScoreAdjustEditStore;
  name: string;
}) {
  const { store, name } = props;
  // `scoreAfter` is undefined until the current points have loaded, and the result cell stays
  // empty for that time.
  const { form, score, scoreAfter } = store;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <>
      <ScoreHead name={name} score={score} />
      <View style={styles.choice}>
        <OptionChips
          columns={2}
          options={[
            { value: 'add', title: t('_score.add'), checked: !form.deducts },
            { value: 'deduct', title: t('_score.deduct'), checked: form.deducts },
          ]}
          onPress={(value) => store.edit({ deducts: value === 'deduct' })}
        />
      </View>
      <FormEditCell
        type="input"
        title={t('score')}
        value={form.points}
        placeholder={t('inputOne', { name: t('score') })}
        keyboardType="number-pad"
        validatorType={InputValidatorType.int}
        maxLength={9}
        isRequired
        onInput={(points) => store.edit({ points })}
      />
      <DividerLineH />
      <FormEditCell
        title={t('_goodsList.after')}
        value={scoreAfter === undefined ? '' : numberUtil.toThousands(scoreAfter)}
        disabled
        arrowHidden
      />
      <DividerLineH />
      <FormEditCell
        type="input"
        title={t('remark')}
        value={form.rem}
        placeholder={t('inputOne', { name: t('remark') })}
        maxLength={100}
        onInput={(rem) => store.edit({ rem })}
      />
    </>
  );
});

/**
 * Supplies the store that `useLocalStore` picks up in the page, so the page has to be opened
 * through this export and not through the inner component.
 */
export const CustomerScoreAdjustEditScreen = withLocalStore(
  CustomerScoreAdjustEdit,
  CustomerScoreAdjustEditStore,
);

/**
 * `pageColumn` is spread after `flex`, so a `flex` of its own would win. In `choice`, the specific
 * `paddingBottom` overrides the general padding.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    column: { flex: 1, ...pageColumn },
    choice: { padding: space.hSpacingSm, paddingBottom: 0, backgroundColor: colors.primaryBackgroundColor },
    caption: { padding: space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
