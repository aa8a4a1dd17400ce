/*
 * Lets the user bring a shop's stock to the counts of one day. The store holds the shop, the day,
 * the loaded counts and the ticks; the page loads again when shop or day changes or a count is
 * changed elsewhere. Pressing the button first looks for goods found in more than one count, puts
 * that and other warnings into one question, and updates the stock only after a yes. Success is
 * announced and leads to the history.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { observer } from 'mobx-react-lite';
import { useCallback, useReducer } from 'react';
import { ScrollView } from 'react-native';
import { stockTakeKind } from '@/billing/kinds/stockTake';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { Button } from '@/components/button/Button';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import { FootBar } from '@/components/foot-bar/FootBar';
import { DatePickerCell } from '@/components/form-edit/DatePickerCell';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow } from '@/components/setting-rows/SettingRow';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { announceHandling } from './announceHandling';
import { InventoryFormStore } from './InventoryFormStore';

/** How many goods the question names. */
const MOST_NAMED = 8;

const InventoryDealForm = observer(function InventoryDealForm({
  navigation,
}: ScreenProps<'InventoryDealFormScreen'>) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const store = useLocalStore<InventoryFormStore>();
  // Read during render so that the observer follows them; shopId and date also decide when the
  // counts are loaded again.
  const { shopId, shopName, date, clearsUncounted, checkedIds } = store;
  // The number itself has no meaning. Each noted change raises it, which gives load a new identity
  // and so makes WhenLoaded load again.
  const [changes, noteChange] = useReducer((count: number) => count + 1, 0);
  useBillChanges(stockTakeKind, noteChange, { sendsBills: true });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another shop or day has other counts
  const load = useCallback(() => store.load(), [store, shopId, date, changes]);

  const chooseShop = () =>
    openEntityPicker(navigation.navigate, 'ShopSelect', {
      options: { disableTopBlank: true },
      // Closing the choice without a shop leaves the present one in place.
      completeHanlder: ([shop]) => shop && store.setShop(shop.id, shop.title),
    });

  async function handle() {
    // Stops before any request, since an update without a ticked count has nothing to apply.
    if (!checkedIds.size) return toast.show(t('_stock.chooseCounts'));
    // A failed reading ends here, so the question is not asked without its warning about goods
    // counted twice. An empty result simply adds no such warning.
    const { ok: isRead, value: twice = [] } = await runWithLoading(() => store.findCountedTwice());
    if (!isRead) return;
    // With 11 goods counted twice, 8 are named and the question adds that 3 more exist; with 8 or
    // fewer the number is not positive and that part is left out.
    const more = twice.length - MOST_NAMED;
    const question = [
      t('_stock.handleQuestion', { shop: shopName }),
      ...(twice.length ? [t('_stock.countedTwice'), ...twice.slice(0, MOST_NAMED)] : []),
      ...(more > 0 ? [t('_customer.batchAdjustMore', { count: more })] : []),
      ...(clearsUncounted ? [t('_stock.clearWarning')] : []),
    ];
    // The parts are joined into one text, so a single answer covers the repeated goods and the
    // clearing of uncounted ones.
    if (!(await askToConfirm(question.join('\n')))) return;
    const { ok } = await runWithLoading(() => store.handle(), {
      success: t('operateSuccess'),
      // From the failure message the user can load the counts again, which helps when they have
      // changed since they were shown.
      failure: (error) => showSaveFailure(error, { reopen: () => runWithLoading(() => store.load()) }),
    });
    if (!ok) return;
    // Runs only after a successful update. The page is replaced rather than covered, so going back
    // from the history does not return to counts that are already applied.
    announceHandling();
    navigation.replace('InventoryHandleListScreen');
  }

  return (
    <HeaderPage
      titleItem={t('_stock.updateStock')}
      rightItem={t('styleHistory')}
      onRightItemClick={() => navigation.navigate('InventoryHandleListScreen')}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('_stock.updateStock')} onPress={handle} />
        </FootBar>
      }
    >
      <ScrollView contentContainerStyle={styles.column}>
        <SettingCard>
          {store.userStore.hasShopChoice && (
            <FormEditCell title={t('shop')} value={shopName} onItemClick={chooseShop} />
          )}
          <DatePickerCell title={t('date')} value={date} onChange={(day) => store.setDate(day)} />
        </SettingCard>
        <WhenLoaded load={load}>
          <Counts store={store} />
        </WhenLoaded>
      </ScrollView>
    </HeaderPage>
  );
});

const Counts = observer(function Counts({ store }: { store: InventoryFormStore }) {
  const { t } = useTranslation();
  const { counts, checkedIds, clearsUncounted } = store;
  // Without counts the choice about uncounted goods is hidden too, as there is nothing to update
  // with.
  if (!counts.length) return <EmptyView desc={t('_stock.noCounts')} />;
  // The slice cuts hours and minutes out of the time text: '2026-05-04 13:45:00' gives '13:45'.
  // The two radio rows stand for one boolean, false for keeping uncounted goods and true for
  // clearing them, so exactly one is marked.
  return (
    <>
      <SettingCard caption={t('_table.stockCounts')}>
        {counts.map(({ id, billno, opname, optime, totalnum }) => (
          <CheckRow
            key={id}
            label={`#${billno}`}
            note={joinTexts([opname, optime?.slice(11, 16)], ' · ')}
            value={totalnum}
            checked={checkedIds.has(id)}
            onPress={() => store.toggle(id)}
          />
        ))}
      </SettingCard>
      <SettingCard caption={t('_stock.uncounted')}>
        {[false, true].map((clears) => (
          <CheckRow
            key={String(clears)}
            role="radio"
            label={t(clears ? '_stock.clearUncounted' : '_stock.keepUncounted')}
            checked={clearsUncounted === clears}
            onPress={() => store.setClearsUncounted(clears)}
          />
        ))}
      </SettingCard>
    </>
  );
});

export const InventoryDealFormScreen = withLocalStore(InventoryDealForm, InventoryFormStore);
