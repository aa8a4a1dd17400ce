/*
 * Builds the page component of a report from a store class. `reportScreen` fixes the store and the
 * parts once, when the page is defined, while the route arrives as a prop. `withLocalStore`
 * supplies the store that `Report` reads with `useLocalStore`, so the header, the export menu and
 * the update hook work on the same one.
 */
import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import type { ComponentType, ReactElement } from 'react';
import { View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { ExportMenu } from '@/components/page-tableview/ExportMenu';
import { withReportSplit } from '@/components/split-view/reportSplit';
import { ReportList, type ReportParts } from './ReportList';
import type { ReportParams } from './ReportParams';
import type { ReportStore } from './ReportStore';
import { useReportUpdates } from './useReportUpdates';

export interface ReportProps {
  route?: { params?: ReportParams };
}

interface PageParts extends ReportParts {
  /** Stands in the header, before the export menu. It reads the report's store with `useLocalStore`. */
  headerItem?: ReactElement;
}

/**
 * `headerItem` is taken out here because all that remains in `parts` is spread into the list.
 */
const Report = observer(function Report({ route, headerItem, ...parts }: ReportProps & PageParts) {
  const store = useLocalStore<ReportStore<object>>();
  const { exports } = store.view;
  useReportUpdates(store);
  const params = route?.params;
  // A title from the route wins. The store's own title is used if that one is null or undefined.
  const title = params?.title ?? store.title;
  return (
    <HeaderPage
      titleItem={title}
      rightItem={
        (headerItem || exports) && (
          <View style={{ flexDirection: 'row' }}>
            {headerItem}
            {exports && (
              <ExportMenu list={{ title, getPdfParam: () => store.getPdfParam() }} items={exports} />
            )}
          </View>
        )
      }
    >
      <ReportList params={params} {...parts} />
    </HeaderPage>
  );
});

/** The page of a report. On a pad its rows open beside it, or above it if `isSplit` is false. */
export function reportScreen<Row extends object>(
  Store: StoreClass<ReportStore<Row>>,
  { isSplit = true, ...parts }: { isSplit?: boolean } & PageParts = {},
): ComponentType<ReportProps> {
  // The parts are spread last, so a part wins over a prop of the same name.
  const Screen = withLocalStore((props: ReportProps) => <Report {...props} {...parts} />, Store);
  return isSplit ? withReportSplit(Screen) : Screen;
}
