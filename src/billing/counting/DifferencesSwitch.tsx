/*
 * Binds a labelled switch to the counter's `showDiffOnly`. The value is read inside an observer,
 * so a change from elsewhere redraws the switch, and a toggle goes back through the action
 * `setShowDiffOnly`. The filtering itself follows from the counter's `isShown`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { LabelledSwitch } from '@/components/labelled-switch/LabelledSwitch';
import type { LineCounter } from './LineCounter';

/** Limits the goods list to the lines whose count differs from the plan. */
export const DifferencesSwitch = observer(function DifferencesSwitch({ counter }: { counter: LineCounter }) {
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <LabelledSwitch
        label={t('_billing.differencesOnly')}
        value={counter.showDiffOnly}
        onChange={(isOn) => counter.setShowDiffOnly(isOn)}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', justifyContent: 'flex-end' },
});
