import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { GALLERY_EXPORT_TARGET as target } from '@client/contract/gallery';
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { type ExportItem, ExportMenu } from '@/components/page-tableview/ExportMenu';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { ReportDemoStore } from './ReportDemoStore';
import { useDemoSession } from './useDemoSession';

const EXPORTS: ExportItem[] = [
  { format: 'pdf', target, hasCustomFields: true },
  { format: 'excel', target },
];

const Report = withLocalStore(function Report() {
  const store = useLocalStore<ReportDemoStore>();
  return (
    <View style={{ flex: 1 }}>
      <NavigationHeader titleItem={store.title} rightItem={<ExportMenu list={store} items={EXPORTS} />} />
      <PageTableExtView store={store} onItemClick={({ originData }) => toast.show(originData.code)} />
    </View>
  );
}, ReportDemoStore);

export function ReportDemo() {
  const session = useDemoSession();
  if (session !== true) return <EText>{session ? session.message : '...'}</EText>;
  return <Report />;
}
