import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { Tabs } from '@client/vek-component/tabs/Tabs';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { LabelledSwitch } from '@/components/labelled-switch/LabelledSwitch';
import { showStockSelector } from '@/components/stock-selector/showStockSelector';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { refuseScan } from '../picking-goods/refuseScan';
import { checkForm } from './checkForm';
import { LocationCell } from './LocationCell';
import type { OnShellMode } from './LocationDraft';
import { LocationGoodsForm } from './LocationGoodsForm';
import { hasQuantity } from './LocationGoodsStore';
import { LocationLink } from './LocationLink';
import type { LocationRow, NamedLocation } from './locationRow';
import { OnShellFormStore } from './OnShellFormStore';
import { offerDraft } from './offerDraft';
import { refuseLocation } from './readScannedCode';
import { showOnShellLocSelector } from './showOnShellLocSelector';

const MODES = ['singleLoc', 'multiLoc'] as const;

const OnShellForm = observer(function OnShellForm({ route }: ScreenProps<'VAVUzo_OnShellForm'>) {
  const { t } = useTranslation();
  const store = useLocalStore<OnShellFormStore>();
  const { isMulti, isReadOnly, needAudit, onLocat, onShellMode } = store;
  const { params } = route;
  const [refusedSwitches, setRefusedSwitches] = useState(0);

  useEffect(() => {
    const { viewType, id, locationId, locatName = '' } = params ?? {};
    store.setRouteParams({ viewType, id });
    if (viewType === 'view' && id) void runWithLoading(() => store.locatMoveBillfullDetail(id));
    else {
      if (locationId) store.setOnLocat([{ id: locationId, name: locatName }]);
      void store.reload();
      void offerDraft(store);
    }
  }, [store, params]);

  /** Other locations drop what was entered. */
  async function setMode(mode: OnShellMode) {
    if (mode === store.onShellMode) return;
    if (!store.hasChanges || (await askToConfirm(t('_location.dropEntered'))))
      await store.setOnShellMode(mode);
    else setRefusedSwitches((times) => times + 1);
  }

  function handleLocation(location: NamedLocation) {
    if (isMulti) refuseScan(t('chooseLocationForEachItem'));
    else if (store.onLocat?.id) refuseLocation(store.onLocat);
    else store.setOnLocat([location]);
  }

  async function handleClickConfirm() {
    if (!(await askToConfirm(t(needAudit ? 'submitPutAwayForApproval' : 'confirmPutAway')))) return;
    const chosen = store.checkedRows.filter(hasQuantity);
    const isComplete = await checkForm([
      [() => chosen.length > 0, 'chooseGoodsFirst'],
      [() => isMulti || Boolean(store.onLocat?.id), 'choosePutAwayLocationFirst'],
      [() => !isMulti || chosen.every(({ onShellLoc }) => onShellLoc), 'chooseLocationForEachItem'],
    ]);
    if (!isComplete) return;
    const { ok } = await runWithLoading(() => store.createInvLocatMoveBill());
    if (!ok) return;
    toast.success(t(needAudit ? 'submittedForApproval' : 'saved'), 2);
    params?.refresh?.();
    await store.clearData();
  }

  function chooseOwnLocation(row: LocationRow) {
    const known = [...(row.recommendLocats ?? []), ...(row.otherLocats ?? [])];
    const suggested = [...new Map(known.map(({ locatId, locatName }) => [locatId, locatName]))].map(
      ([id, name]) => ({ id, name }),
    );
    showStockSelector({
      isShowDefaultLocation: false,
      value: row.onShellLoc && [row.onShellLoc],
      unshiftData: suggested.length
        ? [{ areaCode: t('suggestedLocations'), data: suggested, locats: suggested }]
        : [],
      onChange: (locations) => store.setGoodsOnLoc(row, locations),
    });
  }

  function renderLocations(row: LocationRow) {
    const { onShellLoc, otherLocats = [], recommendLocats = [] } = row;
    if (isReadOnly) return onLocat ? null : <LocationLink text={onShellLoc?.name ?? ''} />;
    if (store.isLocked(row)) return null;
    if (isMulti) {
      const names = recommendLocats.map(({ locatName }) => locatName).join(punctuate`、`);
      const text = onShellLoc?.name ?? (names ? t('_location.suggested', { names }) : t('selectLocation'));
      return <LocationLink text={text} onPress={() => chooseOwnLocation(row)} />;
    }
    if (!otherLocats.length) return null;
    const names = otherLocats.map(({ locatName }) => locatName).join(punctuate`、`);
    return (
      <LocationLink
        text={t('_location.alsoAt', { names })}
        onPress={() =>
          showOnShellLocSelector({
            otherLocats,
            onChange: ({ locatId, locatName }) => store.setOnLocat([{ id: locatId, name: locatName }]),
          })
        }
      />
    );
  }

  return (
    <LocationGoodsForm
      store={store}
      title={t('_warehouse.putAway')}
      confirmTitle={t('_warehouse.putAway')}
      hasCheckAll
      renderLocations={renderLocations}
      onLocationScanned={handleLocation}
      onConfirm={handleClickConfirm}
    >
      {!isReadOnly && (
        <Tabs
          // The tabs have shown the refused one as chosen, and do not know that of a restored put-away.
          key={`${onShellMode}_${refusedSwitches}`}
          activeIndex={MODES.indexOf(onShellMode)}
          data={[
            { key: 'singleLoc', title: t('_location.oneTarget') },
            { key: 'multiLoc', title: t('_location.severalTargets') },
          ]}
          onItemClick={(index) => setMode(MODES[index]!)}
        />
      )}
      {(isReadOnly ? Boolean(onLocat) : !isMulti) && (
        <LocationCell
          store={store}
          title={t('putAwayLocation')}
          placeholder={t('selectLocation')}
          value={onLocat}
          disabled={isReadOnly}
          onChange={(locations) => store.setOnLocat(locations)}
        />
      )}
      {needAudit && !isReadOnly && (
        <LabelledSwitch
          label={t('_location.hideAuditing')}
          value={store.filterAuditing}
          onChange={(on) => store.setFilterAuditing(on)}
        />
      )}
    </LocationGoodsForm>
  );
});

export const OnShellFormScreen = withLocalStore(OnShellForm, OnShellFormStore);
