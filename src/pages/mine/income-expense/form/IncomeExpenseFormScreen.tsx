/*
 * Shows the form for one income or expense bill and connects it to its local store. Opening loads
 * the choices and, with an `id`, the stored bill; input then goes straight into the store's items.
 * Saving may first ask about an outdated date, then sends the bill, and a failure offers ways to
 * reopen, overwrite or save again. After a successful save or voiding, an event tells the rest of
 * the app.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { type BillFormItem, sameValue } from '@/billing/items/billFormItem';
import { BillFormEditView } from '@/billing/widgets/form/BillFormEditView';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useTheme } from '@/theme/useTheme';
import { DisabledStamp } from '../../finance/money-bill/DisabledStamp';
import { IncomeExpenseType } from '../IncomeExpenseType';
import { AccountRow } from './AccountRow';
import { IncomeExpenseFormStore } from './IncomeExpenseFormStore';
import { SectionView } from './SectionView';

const IncomeExpenseForm = observer(function IncomeExpenseForm({
  navigation,
  route: { params },
}: ScreenProps<'IncomeExpenseForm'>) {
  const { t } = useTranslation();
  const { space } = useTheme();
  const store = useLocalStore<IncomeExpenseFormStore>();
  const [hasFailed, setFailed] = useState(false);
  const { id, type = IncomeExpenseType.income, completeHandler } = params ?? {};
  const { isAdd, isDisabled } = store;
  // A loaded bill decides its own kind, since loading may have switched `store.type`. Until there
  // is a model, the kind from the route counts.
  const kind = store.model ? store.type : type;

  // The id and the type must be set before `loadData`, which reads both to choose the bill and the
  // list of categories.
  const load = useCallback(async () => {
    setFailed(false);
    store.setId(id);
    store.type = type;
    try {
      await store.loadData();
      // A new bill starts with one empty line. A failed load never gets here, so a retry does not
      // add a second one.
      if (store.isAdd) store.addSection();
    } catch (error) {
      setFailed(true);
      alertHelper.alert(error as Error);
    }
  }, [store, id, type]);
  // `void` keeps the promise from being returned, as React takes an effect's return value for its
  // cleanup function.
  useEffect(() => void load(), [load]);
  useUnclearChanges(() => store.reloadUnchanged());

  /** `version`: that of a colleague, which the user wants to change. */
  async function save(version?: string) {
    Keyboard.dismiss();
    const texts = { confirmTitle: t('changeToToday'), cancleTitle: t('saveAgain') };
    // Declining only keeps the former date; the save goes on either way.
    if (store.hasFormerDate && (await askToConfirm(t('changeBillDateToToday'), texts)))
      store.updateBasicItemPropsForKey('prodate', sameValue(dateUtil.currentDate()));
    // Overwriting must come first: it puts the user's changes on the stored bill and takes over
    // `version`, which the save then sends.
    const send = async () => {
      if (version) await store.overwriteVersion(version);
      await store.save();
    };
    const { ok } = await runWithLoading(send, {
      success: t('recordSaved'),
      failure: (error) =>
        showSaveFailure(error, {
          // Loads the stored bill and drops the input, which is why `dropsInput` reports whether
          // there is any.
          reopen: () => runWithLoading(() => store.reopen()),
          dropsInput: () => store.hasChanges,
          saveMine: save,
          // Calls `save` without a version, so nothing is overwritten first.
          saveAsNew: () => save(),
        }),
    });
    if (!ok) return;
    // Saving a new bill has reset the form to no lines, so the next bill needs its first one. An
    // existing bill keeps its lines.
    if (isAdd) store.addSection();
    completeHandler?.();
    EventBus.emit(EventTypes.InOutBillChanged);
  }

  const disable = () =>
    alertHelper.alertConfirm(t('confirmVoidIncomeExpense'), async () => {
      // The page is left and the event sent only if voiding succeeded.
      const { ok } = await runWithLoading(() => store.disableBill(), {
        success: t('voided'),
        failure: 'toast',
      });
      if (!ok) return;
      EventBus.emit(EventTypes.InOutBillChanged);
      // The form may be the first page of its stack, with nothing to go back to.
      if (navigation.canGoBack()) navigation.goBack();
    });

  const addCategory = () =>
    navigation.navigate('IncomeExpenseCategoryEdit', {
      type,
      // Fetches the categories again, so that a new one can be chosen without reopening the form.
      completeHandler: () => void store.loadCategory().catch(alertHelper.alert),
    });

  // Stores text as both the shown and the sent value of the row. The date and the account have
  // handlers of their own.
  const takeText = ({ key, value }: BillFormItem) =>
    store.updateBasicItemPropsForKey(key, sameValue(String(value)));

  // Replaces the whole form, so nothing can be entered or saved on a bill that did not load. Retry
  // runs the same `load`, which clears the flag first.
  if (hasFailed) {
    return (
      <HeaderPage titleItem={store.title}>
        <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={load} />
      </HeaderPage>
    );
  }
  return (
    <HeaderPage
      titleItem={t(kind === IncomeExpenseType.income ? 'income' : 'expenditure')}
      rightItem={isAdd ? t('_finance.addCategory') : t('voidBill')}
      rightItemHidden={isDisabled}
      onRightItemClick={isAdd ? addCategory : disable}
      onGoBack={askBeforeLeaving(store)}
      footer={
        !isDisabled && (
          <FootBar underForm>
            <Button kind="main" text={t('save')} onPress={() => save()} />
          </FootBar>
        )
      }
    >
      <KeyboardAwareScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[pageColumn, { gap: 8, paddingVertical: 8 }]}
      >
        <BillFormEditView
          items={store.basicRows}
          onItemClick={takeText}
          onDateValueChange={(date) => store.updateBasicItemPropsForKey('prodate', sameValue(date))}
          renderDiyItem={(item) => <AccountRow store={store} item={item} />}
        />
        {store.sections.map((section, index) => (
          <SectionView key={section.key} store={store} section={section} index={index} />
        ))}
        {!isDisabled && (
          <View style={{ paddingHorizontal: space.hSpacingSm }}>
            <Button kind="second" text={t('_finance.addLine')} onPress={() => store.addSection()} />
          </View>
        )}
      </KeyboardAwareScrollView>
      {isDisabled && <DisabledStamp />}
    </HeaderPage>
  );
});

/** One bill of income or expenses. A new one is followed by the next, an existing one stays open. */
export const IncomeExpenseFormScreen = withLocalStore(IncomeExpenseForm, IncomeExpenseFormStore);
