/*
 * Shows the screen on which a commission rule is created or edited, depending on whether the route
 * carries an id. The store loads the rule and fills the form; until it has items, the load status
 * with its retry stands in for them. Saving settles the typed bound, stops at the first fault,
 * sends the rule and then leaves the screen and emits the refresh event.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { useTranslation } from '@client/base/i18n/localization';
import { Switch } from '@client/ui/switch/Switch';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { RefreshStaffCommissionRuleConfigListEvent } from '../rule-list/ruleListEvent';
import { RuleTable } from './RuleTable';
import { StaffCommissionRuleConfigFormStore } from './StaffCommissionRuleConfigFormStore';

const RuleForm = observer(function RuleForm({
  navigation,
  route,
}: ScreenProps<'StaffCommissionRuleConfigForm'>) {
  const { t } = useTranslation();
  const store = useLocalStore<StaffCommissionRuleConfigFormStore>();
  const id = route.params?.id;
  const { error, reload } = useLoaded(() => store.setup(id), String(id));

  async function save() {
    // Must precede `fault`, which reads the rows. If the typed bound was replaced, saving stops
    // here, so that the user sees the number in force first.
    if (!store.settleRangeHigh()) return;
    const { fault } = store;
    if (fault) return toast.show(fault);
    const { ok } = await runWithLoading(() => store.save(), { success: t('recordSaved') });
    // After a failed request the screen stays open with the edits in it.
    if (!ok) return;
    // Bypasses the header's `onGoBack`. The store still compares with the rule as it was opened,
    // so that question would treat the saved edits as changes.
    navigation.goBack();
    DeviceEventEmitter.emit(RefreshStaffCommissionRuleConfigListEvent, {});
  }

  // Labels both the cell and its switch. On means that subcategories count, in spite of the name
  // of the bound field.
  const withChildren = t('staffCommission.withChildren');
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t(id ? 'staffCommission.editRule' : 'staffCommission.newRule')}
        onGoBack={askBeforeLeaving(store)}
      />
      {store.rowsMap.size === 0 ? (
        <LoadStatus error={error} onRetry={reload} />
      ) : (
        <FormEditView store={store} onSave={save}>
          {store.isByCategory && (
            <FormEditCell
              title={withChildren}
              titleTouchdisable
              arrowHidden
              value={
                <Switch
                  aria-label={withChildren}
                  value={store.notContainChild}
                  onChange={(isOn) => store.setNotContainChild(isOn)}
                />
              }
            />
          )}
          <RuleTable store={store} />
        </FormEditView>
      )}
    </View>
  );
});

export const StaffCommissionRuleConfigForm = withLocalStore(RuleForm, StaffCommissionRuleConfigFormStore);

const styles = StyleSheet.create({ page: { flex: 1 } });
