import { useTranslation } from '@client/base/i18n/localization';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { openLocationScanCamera } from '@/components/stock-selector/locationScan';
import { showStockSelector } from '@/components/stock-selector/showStockSelector';
import type { LocationGoodsStore } from './LocationGoodsStore';
import type { NamedLocation } from './locationRow';
import { handleBarCode, takeLocationCode } from './readScannedCode';

interface LocationCellProps {
  store: LocationGoodsStore;
  title: string;
  placeholder: string;
  value?: NamedLocation;
  disabled?: boolean;
  /** Goods can also lie at the default location. */
  hasDefaultLocation?: boolean;
  /** Goods that customers returned can be taken from their location. */
  hasReturnsLocation?: boolean;
  onChange(locations: NamedLocation[]): unknown;
  /** By default a scanned location is chosen like one from the list. */
  onScanned?(location: NamedLocation): unknown;
}

/** The row of a form in which a location is chosen from the list or scanned. */
export function LocationCell({
  store,
  value,
  disabled,
  hasDefaultLocation = false,
  hasReturnsLocation = false,
  onChange,
  onScanned = (location) => onChange([location]),
  ...texts
}: LocationCellProps) {
  const { t } = useTranslation();

  function openList() {
    const list = showStockSelector({
      isShowDefaultLocation: hasDefaultLocation,
      needRemoveSpecialLoc: !hasReturnsLocation,
      value: value && [value],
      onChange,
      onCode: (code) =>
        takeLocationCode(code, (location) => {
          void list.hide();
          return onScanned(location);
        }),
    });
  }

  return (
    <FormEditCell
      {...texts}
      value={value?.name}
      disabled={disabled}
      arrowHidden={disabled}
      valueAction={
        disabled ? undefined : (
          <HeaderIcon
            name="scan"
            label={t('picker.scanLocation')}
            onPress={() => openLocationScanCamera((code) => handleBarCode(store, code, onScanned))}
          />
        )
      }
      onItemClick={openList}
    />
  );
}
