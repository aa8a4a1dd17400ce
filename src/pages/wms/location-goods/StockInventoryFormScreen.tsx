import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { LocationGoods } from '@client/contract/locations';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { BillType } from '@/billing/BillType';
import { Button } from '@/components/button/Button';
import { detail_navigate } from '@/core/navigation/masterDetailNav';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { checkForm } from './checkForm';
import { IStockInventoryFormStore } from './IStockInventoryFormStore';
import { LocationCell } from './LocationCell';
import { LocationGoodsForm } from './LocationGoodsForm';
import { INVENTORY_FLAG_CONFIG } from './lists/billFlags';
import type { NamedLocation } from './locationRow';
import { offerDraft } from './offerDraft';
import { refuseLocation } from './readScannedCode';

/** How many goods a question names. With more, a phone would show only names and the buttons. */
const MOST_NAMED = 12;

function askAbout(goods: readonly LocationGoods[], question: string): Promise<boolean> {
  const lines = goods
    .slice(0, MOST_NAMED)
    .map(({ styleCode, color, size }) => joinTexts([styleCode, color, size]));
  const more = goods.length - lines.length;
  if (more > 0) lines.push(i18n.t('_customer.batchAdjustMore', { count: more }));
  return askToConfirm([...lines, question].join('\n'));
}

const StockInventoryForm = observer(function StockInventoryForm({
  route,
}: ScreenProps<'VAVUzo_StockInventoryForm'>) {
  const { t } = useTranslation();
  const store = useLocalStore<IStockInventoryFormStore>();
  const { isReadOnly, inventoryLocat, flag } = store;
  const { params } = route;

  useEffect(() => {
    const { viewType, id } = params ?? {};
    store.setRouteParams({ viewType, id });
    if (viewType === 'view' && id) void runWithLoading(() => store.locatMoveBillfullDetail(id));
    else void offerDraft(store);
  }, [store, params]);

  async function setInventoryLocat(locations: NamedLocation[]) {
    if (store.shoppingCarList.length && !(await askToConfirm(t('_location.changeLocation')))) return;
    store.setInventoryLocat(locations);
    await store.reload();
  }

  /** A scan never replaces the location of a count. */
  const handleLocation = (location: NamedLocation) =>
    store.inventoryLocat ? refuseLocation(store.inventoryLocat) : setInventoryLocat([location]);

  function handleClickAdd() {
    if (!store.inventoryLocat) {
      toast.show(t('chooseLocationFirst'));
      return;
    }
    detail_navigate('SelectMats', {
      billType: BillType.Inventory_WMS,
      invid: store.invId,
      noBeNegative: true,
      completeHanlder: (lines) => {
        store.addOtherLocGoods(lines);
        store.showView(true);
        toast.show(t('addedToSelectedGoods'));
      },
    });
  }

  async function save(checkAll: boolean) {
    const isComplete = await checkForm([
      [() => store.checkedRows.length > 0, 'chooseGoodsFirst'],
      [() => Boolean(store.inventoryLocat), 'enterLocationAndQuantity'],
    ]);
    if (!isComplete) return;
    const { value: missing } = await runWithLoading(() => store.loadMissing(checkAll));
    if (!missing) return;
    const { uncounted, withPickers } = missing;
    if (uncounted.length) {
      if (!(await askAbout(uncounted, t('_location.countedAsZero')))) return;
    } else if (checkAll && !(await askToConfirm(t('confirmUnlistedCountedAsZero')))) return;
    if (withPickers.length && !(await askAbout(withPickers, t('_location.pickerMayHaveGoods')))) return;
    const { ok } = await runWithLoading(() => store.createInvLocatMoveBill(checkAll));
    if (!ok) return;
    toast.success(t('saved'), 2);
    store.clearData();
    params?.refresh?.();
  }

  // Both answers save, so there must be a way out besides them.
  const handleClickConfirm = () =>
    showBottomModalMenus(
      { topTitle: t('whatCountCovers'), options: [t('wholeLocation'), t('listedGoodsOnly')] },
      (index) => save(index === 0),
    );

  return (
    <LocationGoodsForm
      store={store}
      title={t('locationStockCount')}
      confirmTitle={t('confirmButton')}
      onLocationScanned={handleLocation}
      onConfirm={handleClickConfirm}
    >
      <LocationCell
        store={store}
        title={t('location')}
        placeholder={t('selectLocation')}
        value={inventoryLocat}
        disabled={isReadOnly}
        hasDefaultLocation
        onChange={setInventoryLocat}
        onScanned={handleLocation}
      />
      <FormEditCell
        title={t('remark')}
        placeholder={isReadOnly ? undefined : t('enterPrefix')}
        type="input"
        value={store.remark}
        disabled={isReadOnly}
        arrowHidden
        onInput={(text) => store.setRemark(text)}
      />
      {flag !== undefined && (
        <FormEditCell
          title={t('billStatus')}
          value={t(INVENTORY_FLAG_CONFIG[flag].name)}
          disabled
          arrowHidden
        />
      )}
      {!isReadOnly && <Button kind="word" text={t('_location.addGoods')} onPress={handleClickAdd} />}
    </LocationGoodsForm>
  );
});

export const StockInventoryFormScreen = withLocalStore(StockInventoryForm, IStockInventoryFormStore);
