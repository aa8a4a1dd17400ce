import type { Period } from '@client/base/date/periods';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { EDatePicker } from '@client/vek-component/date/EDatePicker';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { HIDDEN_PRESETS } from '../ranking/commissionPeriods';

/** Opens a bottom sheet in which the first and the last day of a period are chosen. */
export function showPeriodPicker(onConfirm: (period: Period) => void): void {
  const sheet = slideModal.show(
    <TallSheet title={i18n.t('selectTitle', { name: i18n.t('date') })} onClose={() => sheet.hide()}>
      <EDatePicker
        hiddenPresets={HIDDEN_PRESETS}
        onConfirm={(period) => {
          sheet.hide();
          onConfirm(period);
        }}
      />
    </TallSheet>,
  );
}
