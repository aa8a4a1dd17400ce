/*
 * Joins a form store with the route's parameters and hands the result to the shared export. The
 * header resets the form to today's dates, and the view's button starts `exportPdf`, which reads
 * the form at that moment.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { exportList } from '@/components/page-tableview/ExportMenu';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { StatementParams } from '../lines/StatementParams';
import type { ExportForm } from './ExportForm';
import { PDFExportView } from './PDFExportView';

interface StatementExportPageProps {
  store: ExportForm & { title: string; getParam(): Record<string, unknown>; reset(clear: boolean): void };
  /** The route parameters of the statement. */
  params?: StatementParams;
  /** Further request parameters. */
  extraParams?: object;
  documentTitle(): string;
}

/** The page that exports a statement as a PDF and opens it. */
export function StatementExportPage({
  store,
  params = {},
  extraParams,
  documentTitle,
}: StatementExportPageProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { dwid: clientid, shopid } = params;

  function exportPdf() {
    const param = store.getParam();
    const list = {
      title: documentTitle(),
      // Later parts win, so a value of the form replaces an extra or a route parameter of the same
      // name. `shopid` is left out when it is not set.
      getPdfParam: () => ({ clientid, ...(Boolean(shopid) && { shopid }), ...extraParams, ...param }),
    };
    // The button is disabled until the form is complete, so a template is chosen by now.
    return exportList(list, { format: 'pdf', target: String(param['target']) }, navigation);
  }

  return (
    <HeaderPage
      hasFoot
      titleItem={store.title}
      rightItem={t('resetStatement')}
      onRightItemClick={() => store.reset(false)}
    >
      <PDFExportView store={store} onExportClick={exportPdf} />
    </HeaderPage>
  );
}
