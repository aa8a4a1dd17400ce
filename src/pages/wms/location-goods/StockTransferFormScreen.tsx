import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { sameId } from '@client/base/util/sameId';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { checkForm } from './checkForm';
import { LocationCell } from './LocationCell';
import { LocationGoodsForm } from './LocationGoodsForm';
import { hasQuantity } from './LocationGoodsStore';
import { LocationLink } from './LocationLink';
import type { NamedLocation } from './locationRow';
import { offerDraft } from './offerDraft';
import { refuseLocation } from './readScannedCode';
import { StockTransferFormStore } from './StockTransferFormStore';
import { showOnShellLocSelector } from './showOnShellLocSelector';

const StockTransferForm = observer(function StockTransferForm({
  route,
}: ScreenProps<'VAVUzo_StockTransferForm'>) {
  const { t } = useTranslation();
  const store = useLocalStore<StockTransferFormStore>();
  const { isReadOnly, offLocat, onLocat } = store;
  const { params } = route;

  useEffect(() => {
    const { viewType, id } = params ?? {};
    store.setRouteParams({ viewType, id });
    if (viewType === 'view' && id) void runWithLoading(() => store.locatMoveBillfullDetail(id));
    else void offerDraft(store);
  }, [store, params]);

  async function setOffLocat(locations: NamedLocation[]) {
    if (sameId(locations[0]?.id, store.offLocat?.id)) return;
    if (store.hasChanges && !(await askToConfirm(t('_location.changeLocation')))) return;
    store.setOffLocat(locations);
    await store.reload();
  }

  function handleLocation(location: NamedLocation) {
    if (!store.offLocat) return setOffLocat([location]);
    if (!store.onLocat) store.setOnLocat([location]);
    else refuseLocation(store.offLocat, store.onLocat);
  }

  async function handleClickConfirm() {
    if (!(await askToConfirm(t('confirmMoveGoods')))) return;
    const isComplete = await checkForm([
      [() => store.checkedRows.some(hasQuantity), 'chooseGoodsFirst'],
      [() => Boolean(store.offLocat && store.onLocat), 'enterLocationAndQuantity'],
    ]);
    if (!isComplete) return;
    const { ok } = await runWithLoading(() => store.createInvLocatMoveBill());
    if (!ok) return;
    toast.success(t('saved'), 2);
    params?.refresh?.();
    store.clearData();
  }

  return (
    <LocationGoodsForm
      store={store}
      title={t('_warehouse.moves')}
      confirmTitle={t('confirmButton')}
      hasCheckAll
      renderLocations={({ otherLocats = [] }) =>
        !isReadOnly &&
        otherLocats.length > 0 && (
          <LocationLink
            text={t('_location.alsoAt', { names: otherLocats.map(({ locatName }) => locatName).join(', ') })}
            onPress={() =>
              showOnShellLocSelector({
                desc: t('itemAlsoAtLocations'),
                otherLocats,
                onChange: ({ locatId, locatName }) => store.setOnLocat([{ id: locatId, name: locatName }]),
              })
            }
          />
        )
      }
      onLocationScanned={handleLocation}
      onConfirm={handleClickConfirm}
    >
      <LocationCell
        store={store}
        title={t('fromLocation')}
        placeholder={t('selectLocationToMoveFrom')}
        value={offLocat}
        disabled={isReadOnly}
        hasDefaultLocation
        hasReturnsLocation
        onChange={setOffLocat}
      />
      <LocationCell
        store={store}
        title={t('toLocation')}
        placeholder={t('selectLocationToMoveTo')}
        value={onLocat}
        disabled={isReadOnly}
        hasDefaultLocation
        onChange={(locations) => store.setOnLocat(locations)}
      />
    </LocationGoodsForm>
  );
});

export const StockTransferFormScreen = withLocalStore(StockTransferForm, StockTransferFormStore);
