/*
 * Provides two form cells, one for a sort order and one for an enabled switch. Both are
 * controlled: the caller holds the value and gets changes through onChange.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { Switch } from '@client/ui/switch/Switch';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';

interface SortOrderCellProps {
  value: string;
  placeholder: string;
  /**
   * Receives the text with everything but digits removed, so "1a-2" arrives as "12" and cleared
   * input as an empty string.
   */
  onChange(digits: string): void;
}

export function SortOrderCell({ onChange, ...cell }: SortOrderCellProps) {
  const { t } = useTranslation();
  return (
    <FormEditCell
      {...cell}
      type="input"
      keyboardType="number-pad"
      maxLength={6}
      title={t('sortOrder')}
      onInput={(text) => onChange(text.replace(/\D/g, ''))}
    />
  );
}

interface EnabledCellProps {
  value: boolean;
  disabled?: boolean;
  onChange(isEnabled: boolean): void;
}

export function EnabledCell(props: EnabledCellProps) {
  const { t } = useTranslation();
  // The switch sits in the cell's value slot and takes all the props.
  return (
    <FormEditCell title={t('enable')} arrowHidden value={<Switch aria-label={t('enable')} {...props} />} />
  );
}
