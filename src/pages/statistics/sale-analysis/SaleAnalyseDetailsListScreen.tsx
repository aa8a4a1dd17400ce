/*
 * Shows the sales analysis details, and replaces the usual list by a colour and size table in the
 * one mode that needs it. The screen is built from SaleAnalyseDetailsListStore, whose mode and
 * rows decide which of the two appears. The table takes the original rows, formats the money and
 * groups them by colour.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { DetailSortItemOptions, type StyleSalesRow } from '@client/contract/saleSums';
import { ScrollView } from 'react-native';
import { ColorSizeTable } from '@/components/color-size-table/ColorSizeTable';
import { formateColorSizeData } from '@/components/color-size-table/colorGroups';
import { salesMoney } from '@/components/report/reportFields';
import { reportScreen } from '@/components/report/reportScreen';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { SaleAnalyseDetailsListStore } from './SaleAnalyseDetailsListStore';

/**
 * Expects at least one row, all of the same style, which renderList sees to.
 */
function SkuSalesTable({ rows }: { rows: readonly StyleSalesRow[] }) {
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);
  // The first row's unit stands for the whole table, because all rows belong to one style. Without
  // the right to show units it stays undefined.
  const unit = useGlobalData(UserStore).canShowUnit ? rows[0]?.styleUnitName : undefined;
  // Borrowed from the report field, so that money looks here as it does in the list.
  const { show } = salesMoney('realSaleSum');
  // Copies the rows, because the originals belong to the store and still need the plain number.
  const shownRows = rows.map((row) => ({ ...row, mat_money: show(row.mat_money) }));
  return (
    <ScrollView>
      <ColorSizeTable
        dataList={formateColorSizeData(shownRows, { colorIdKey: 'colorid', colorNameKey: 'mat_color' })}
        tabData={[
          { title: params.getColorName(), key: 'propdresColorName' },
          { title: params.getSizeName(), key: 'mat_size' },
          { title: t('saleNum'), key: 'salenum', unit },
          { title: t('backNum'), key: 'backnum', unit },
          { title: t('realSaleNum'), key: 'num', unit },
          { title: t('realSaleSum'), key: 'mat_money' },
          { title: t('stock'), key: 'invnum' },
        ]}
      />
    </ScrollView>
  );
}

export const SaleAnalyseDetailsListScreen = reportScreen(SaleAnalyseDetailsListStore, {
  // The cast holds only in this mode, where the rows come from the request by colour and size.
  // With no rows the normal list is kept.
  renderList: (list, { tabMode, rows }) =>
    tabMode === DetailSortItemOptions.byStyleCodeDetail && rows.length > 0 ? (
      <SkuSalesTable rows={rows.map(({ originData }) => originData as StyleSalesRow)} />
    ) : (
      list
    ),
});
