import { useTranslation } from '@client/base/i18n/localization';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { openLocationScanCamera } from '@/components/stock-selector/locationScan';
import { showStockSelector } from '@/components/stock-selector/showStockSelector';
import type { NamedLocation } from './locationRow';

interface LocationCellProps {
  title: string;
  placeholder: string;
  value?: NamedLocation;
  disabled?: boolean;
  /** Goods can also lie at the default location. */
  hasDefaultLocation?: boolean;
  /** Goods that customers returned can be taken from their location. */
  hasReturnsLocation?: boolean;
  onChange(locations: NamedLocation[]): unknown;
  /** Takes a code that the row's camera button has read. */
  onScanCode(code: string): unknown;
}

/** The row of a form in which a location is chosen from the list or scanned. */
export function LocationCell({
  value,
  disabled,
  hasDefaultLocation = false,
  hasReturnsLocation = false,
  onChange,
  onScanCode,
  ...texts
}: LocationCellProps) {
  const { t } = useTranslation();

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
            onPress={() => openLocationScanCamera(onScanCode)}
          />
        )
      }
      onItemClick={() =>
        showStockSelector({
          isShowDefaultLocation: hasDefaultLocation,
          needRemoveSpecialLoc: !hasReturnsLocation,
          value: value && [value],
          onChange,
        })
      }
    />
  );
}
