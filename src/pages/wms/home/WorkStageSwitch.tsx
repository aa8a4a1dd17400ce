/*
 * Shows the current work stage as a settings row and lets the user choose another. The row reads
 * `currentWorkStage` from the global `HomeStore`, and the choice goes back through
 * `switchWorkStage`, so this component keeps no copy of the stage.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { WORK_STAGE_WARN } from '@client/contract/warehouseHome';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { observer } from 'mobx-react-lite';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { HomeStore } from './HomeStore';

/** The stage in which the user's scans of picking bills are recorded. */
export const WorkStageSwitch = observer(function WorkStageSwitch() {
  const store = useGlobalData(HomeStore);
  const { t } = useTranslation();
  // Before a stage is known both values are undefined, so the row shows the text for no stage and
  // no note.
  const { labelName, warn } = store.currentWorkStage ?? {};

  async function choose() {
    const { value: stages } = await runWithLoading(() => store.loadWorkStageLabels());
    // Without a list of stages there is nothing to choose from, so no menu opens.
    if (!stages) return;
    // The menu reports only an index, so the options must keep the order of `stages`: index 1
    // switches to `stages[1]`.
    showBottomModalMenus(
      { topTitle: t('_warehouse.workStage'), options: stages.map((stage) => stage.labelName) },
      (index) => runWithLoading(() => store.switchWorkStage(stages[index]!.labelId)),
    );
  }

  return (
    <SettingCard>
      <SettingRow
        label={t('_warehouse.workStage')}
        note={warn === WORK_STAGE_WARN.STAGE_DISABLED ? t('recordedStageDisabled') : undefined}
        value={labelName ?? t('_warehouse.noStage')}
        onPress={choose}
      />
    </SettingCard>
  );
});
