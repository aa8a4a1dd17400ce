/*
 * Sets up a report with one row per bill on top of the shared parcel settings, adding its own
 * request, key, heading and row fields. Pressing a row leads to PackageTrack with the id of its
 * bill.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { PackageRow } from '@client/contract/packageTracking';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { PackageApi } from '../PackageApi';
import { parcelReport } from './parcelReport';

/** The bills whose goods were sent as parcels. */
@injectable()
export class PackageListStore extends ReportStore<PackageRow> {
  constructor(api: PackageApi) {
    super({
      ...parcelReport,
      title: 'parcelList',
      request: api.fetchPackageList,
      keyOf: ({ billid }) => billid,
      // An undefined or empty customer name falls back to the bill number.
      head: ({ dwname, billno }) => ({ header: { title: dwname || billno } }),
      row: ['packFlagName', 'num', 'billno', 'logis_billno', 'packTime', 'phone'],
      opens: ({ billid: billId }) => ({ screen: 'PackageTrack', payLoad: { billId } }),
    });
  }
}

export const PackageListScreen = reportScreen(PackageListStore);
