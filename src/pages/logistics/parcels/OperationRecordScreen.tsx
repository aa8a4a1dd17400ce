/*
 * Loads the status records of one bill and draws them as a single card of cells. The body tests
 * three states in order: no value, which covers both waiting and a failed load, then an empty
 * list, then the records. The cells keep the order of the response, and their position decides
 * which one is highlighted and which one ends the list.
 */
import { container } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { Id } from '@client/contract/session';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { ScrollView, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { OperationRecordCell } from './OperationRecordCell';

export interface OperationRecordParams {
  billId: Id;
}

/** What was done with the parcel of a bill, newest first. */
export function OperationRecordScreen({ route }: ScreenProps<'OperationRecord'>) {
  const { billId } = route.params;
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const { space } = useTheme();
  const {
    value: records,
    error,
    reload,
  } = useLoaded(async () => {
    const api = container.resolve(SaleFlowApi);
    const { data } = await api.getBillPackageTrackStatusList({ pagesize: 0, jsonParam: { billId } });
    // A response without data or rows becomes an empty list. The difference matters below, where a
    // missing value shows the load status and an empty list shows the empty view.
    return data?.rows ?? [];
  }, String(billId));

  function renderBody() {
    if (!records) return <LoadStatus error={error} onRetry={reload} />;
    if (!records.length) return <EmptyView />;
    // Nothing is sorted here. Index 0 gets the highlight, so the server has to send the newest
    // record first. A single record is both highlighted and last.
    return (
      <ScrollView contentContainerStyle={styles.column}>
        <SettingCard>
          <View style={{ paddingVertical: space.hSpacingSm }}>
            {records.map((record, index) => (
              <OperationRecordCell
                key={record.id}
                info={record}
                hignlight={index === 0}
                isLast={index === records.length - 1}
              />
            ))}
          </View>
        </SettingCard>
      </ScrollView>
    );
  }
  return <HeaderPage titleItem={t('operationHistory')}>{renderBody()}</HeaderPage>;
}
