/*
 * Shows the paged commission rules and lets users with the right to edit add, change, enable, stop
 * or cancel them. A change runs through a question, a request and then an event, and this screen
 * itself listens to that event to load the list again. The store provides the pages, the api and
 * the right.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { RuleRecord } from '@client/contract/commission';
import type { Id } from '@client/contract/session';
import { observer } from 'mobx-react-lite';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type RuleActions, RuleCard } from './RuleCard';
import { RuleConfigListStore } from './RuleConfigListStore';
import { RefreshStaffCommissionRuleConfigListEvent } from './ruleListEvent';

const RuleList = observer(function RuleList({ navigation }: ScreenProps<'StaffCommissionRuleConfigList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<RuleConfigListStore>();
  const { api, canEdit } = store;
  const load = useListLoad(store);
  // The form is a separate screen, so a save reaches this list through the event as well.
  useEvent(DeviceEventEmitter, RefreshStaffCommissionRuleConfigListEvent, () => load(true));

  // Common path of the three state changes. A declined question ends it before any request, and a
  // failed request sends no event, so the list stays as it was.
  async function change({ id, name }: RuleRecord, question: TextKey, request: (id: Id) => Promise<unknown>) {
    if (!(await askToConfirm(t(question, { name })))) return;
    const { ok } = await runWithLoading(() => request(id!));
    if (ok) DeviceEventEmitter.emit(RefreshStaffCommissionRuleConfigListEvent, {});
  }

  // The api methods are handed over detached and called as plain functions, so they have to work
  // without `this`.
  const actions: RuleActions = {
    edit: ({ id }) => navigation.navigate('StaffCommissionRuleConfigForm', { id }),
    enable: (rule) => change(rule, 'staffCommission.askEnable', api.undeletePerfRule),
    stop: (rule) => change(rule, 'staffCommission.askStop', api.deletePerfRule),
    cancel: (rule) => change(rule, 'staffCommission.askCancel', api.cancelPerfRule),
  };

  // Without the right to edit, both the add handler and the card actions are undefined, which
  // leaves a list for reading.
  return (
    <PageTableScreen
      store={store}
      onAddBtnClick={canEdit ? () => navigation.navigate('StaffCommissionRuleConfigForm') : undefined}
      onRenderItemHandler={({ item }) => (
        <RuleCard rule={item.originData} actions={canEdit ? actions : undefined} />
      )}
    />
  );
});

export const StaffCommissionRuleConfigList = withLocalStore(RuleList, RuleConfigListStore);
