import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { NO_BILL, type RoamRecord } from '@client/contract/rfid';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { ScrollView, View } from 'react-native';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { useStyles } from '@/theme/withPropsStyles';

const SHARES = { op: 2, info: 3, optime: 3, staff: 2 };
/** A narrower pane scrolls sideways. */
const LEAST_WIDTH = 390;
const STRIPES = ['#FFFFFF', '#FAFAFA'];

/** The bills and operations that a tag went through. */
export function RoamingTable({ records }: { records: readonly RoamRecord[] }) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);

  function cellsOf({ showBillType, billType, billNo = '', digest, optime, opname }: RoamRecord) {
    const subject = Number(billType) === NO_BILL ? billNo : `${t('billNo')}#${billNo}`;
    const time = optime && dateUtil.formatDateCommonSeconds(optime);
    return [showBillType, digest ? `${subject}\n${digest}` : subject, time, opname];
  }

  const row = (cells: (string | undefined)[], index?: number) => (
    <View key={index} style={[styles.row, { backgroundColor: STRIPES[(index ?? 1) % 2] }]}>
      {Object.entries(SHARES).map(([key, flex], column) => (
        <EText key={key} style={[styles.fact, { flex }, index !== undefined && { color: styles.text.color }]}>
          {cells[column] ?? ''}
        </EText>
      ))}
    </View>
  );

  return (
    <ScrollView horizontal contentContainerStyle={styles.grow}>
      <View style={[styles.grow, { width: LEAST_WIDTH }]}>
        {row([t('actionColumn'), t('tagEventDetails'), t('processedAt'), t('operator')])}
        {records.length ? (
          <ScrollView>{records.map((record, index) => row(cellsOf(record), index))}</ScrollView>
        ) : (
          <EmptyView emptyViewType="NODATA" />
        )}
      </View>
    </ScrollView>
  );
}
