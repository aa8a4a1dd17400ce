/*
 * Sets up a report of the goods in parcels and puts a scan button in its header. A pressed row and
 * a scanned parcel both go through parcelDetailLink, which picks the delivery page or the sales
 * bill page from the company's parameters. The scan adds a flag that makes the status sheet open
 * by itself. The corner of a row leads to the operation records of its bill.
 */
import { injectable } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { PackageGoodsRow } from '@client/contract/packageTracking';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { CommonActions } from '@react-navigation/native';
import { ReportStore } from '@/components/report/ReportStore';
import { text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { useNavigation } from '@/core/navigation/useNavigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PackageApi } from '../PackageApi';
import { parcelDetailLink } from './parcelDetailLink';
import { parcelReport } from './parcelReport';

/** The goods in parcels, by style, colour and size. */
@injectable()
export class PackageTrackListStore extends ReportStore<PackageGoodsRow> {
  constructor(api: PackageApi, params: BizParamsStore) {
    super({
      ...parcelReport,
      title: '_logistics.parcelGoods',
      request: api.fetchPackageGoods,
      // One bill can have many rows, so its id alone is no key. Absent parts become empty but keep
      // their place: bill 7 with code A1, no colour and size 3 gives "7_A1__3".
      keyOf: ({ billid, mat_code = '', mat_color = '', mat_size = '' }) =>
        [billid, mat_code, mat_color, mat_size].join('_'),
      head: goods('mat_code', 'mat_name', 'fileid'),
      fields: {
        ...parcelReport.fields,
        mat_color: text(() => params.getColorName()),
        mat_size: text(() => params.getSizeName()),
      },
      row: ['mat_color', 'mat_size', 'num', 'packFlagName', 'dwname', 'phone', 'billno'],
      opens: ({ billid: id }) => parcelDetailLink({ id }),
      cornerText: 'operationHistory',
      cornerOpens: ({ billid: billId }) => ({ screen: 'OperationRecord', payLoad: { billId } }),
    });
  }
}

function ScanParcel() {
  const { t } = useTranslation();
  const { navigate } = useNavigation();
  const scan = () =>
    navigate('MixScan', {
      // A scan without a pk names no bill, so it is ignored and the scanner stays as it is.
      onScanResult(_, { pk }) {
        if (!pk) return;
        const { screen, payLoad } = parcelDetailLink({ id: pk, isAutoOpenPackActionsheet: true });
        // The scanner stays open after a result, and covers the main stack.
        masterNavigator.dispatch(CommonActions.goBack());
        // Pushed after the scanner is closed, so that going back from the bill leads to the list.
        masterNavigator.push(screen, payLoad);
      },
    });
  return <HeaderIcon name="scan" label={t('_scan.title')} onPress={scan} />;
}

export const PackageTrackListScreen = reportScreen(PackageTrackListStore, {
  headerItem: <ScanParcel />,
});
