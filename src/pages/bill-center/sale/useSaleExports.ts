/*
 * Builds the export dropdown for the header of a sales list. Each entry ends in exportList, which
 * gets the title, a getter for the list's parameters and an export item; the entry for lines first
 * lets the user pick that item from a dialog.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { optionPickerModal } from '@client/vek-component/option-picker/optionPickerModal';
import { useMemo } from 'react';
import { type ExportItem, exportList, exportTitle } from '@/components/page-tableview/ExportMenu';
import { useNavigation } from '@/core/navigation/useNavigation';
import { saleLineExports } from '@/pages/sale-flow/saleLineExports';
import { useTheme } from '@/theme/useTheme';
import type { NavItem } from '../NavItem';
import type { BillCenterSaleListStore } from './BillCenterSaleListStore';

/** One row per bill. */
const SALES_FLOW = '142206';

/** The header's menu of what can be exported of the listed bills and of their lines. */
export function useSaleExports(store: BillCenterSaleListStore): readonly NavItem[] {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { isPadLayout } = useTheme();

  // The array keeps its identity until a dependency changes; useNavItems would set the header anew
  // for each fresh array.
  return useMemo(() => {
    const { bizParamsStore, appStore } = store;
    // Here the header gets no item at all, whereas without mayExport the item is still in the
    // array but marked as hidden.
    if (appStore.isWms) return [];
    const title = t('someOneClear', { name: t('sale') });
    // The parameters are read through a closure when the getter is called, not when the menu is
    // built.
    const exportBills = (item: ExportItem) =>
      exportList({ title, getPdfParam: () => store.getPdfParam() }, item, navigation);
    const exportLines = (item: ExportItem) =>
      exportList({ title, getPdfParam: () => store.getDetailPdfParam() }, item, navigation);

    // The options are whole export items with a title added, so the chosen one can be passed to
    // exportLines unchanged.
    const chooseLineExport = () =>
      optionPickerModal.show<ExportItem & { title: string }>({
        scale: isPadLayout() ? 0.5 : 0.4,
        viewTitle: t('export'),
        optionItems: saleLineExports(bizParamsStore).map((item) => ({ ...item, title: exportTitle(item) })),
        confirmHandler: exportLines,
      });
    const documentTitle = t('salesFlow');
    return [
      {
        key: 'showMore',
        type: 'dropdown',
        source: 'export',
        text: t('export'),
        hidden: !store.mayExport,
        dropdownDataSource: [
          {
            key: 'print',
            title: t('printFlow'),
            // Shares its target and title with the Excel entry below; only the format and the
            // custom fields differ.
            hanlder: () =>
              exportBills({ format: 'pdf', target: SALES_FLOW, documentTitle, hasCustomFields: true }),
          },
          {
            key: 'exportBillFlow',
            title: t('exportBillFlow'),
            hanlder: () => exportBills({ format: 'excel', target: SALES_FLOW, documentTitle }),
          },
          { key: 'exportDetail', title: t('exportDetailFlow'), hanlder: chooseLineExport },
        ],
      },
    ];
  }, [store, t, navigation, isPadLayout]);
}
