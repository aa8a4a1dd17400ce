/*
 * Shows one style that a customer bought and unfolds a table of its colours and sizes. The first
 * unfolding fetches the rows with the statement's own filter, and later ones use the rows kept in
 * state. The flag turns at once but the table waits for the rows, so a press is answered before
 * the service is.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { orderedSkus, type StyleSalesRow } from '@client/contract/saleSums';
import type { BillFlowFilter, BillFlowGoods } from '@client/contract/statements';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { ColorSizeTable } from '@/components/color-size-table/ColorSizeTable';
import { formateColorSizeData } from '@/components/color-size-table/colorGroups';
import { ImageView } from '@/components/image-view/ImageView';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { getCustomerBillFlowStyles } from './getCustomerBillFlowStyles';

/** A style that the customer bought. It keeps the table it has loaded, so give it a new `key` with a new filter. */
export function BillGoodsItem({ goods, filter }: { goods: BillFlowGoods; filter: BillFlowFilter }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getCustomerBillFlowStyles);
  const api = useGlobalData(SaleSumApi);
  const params = useGlobalData(BizParamsStore);
  const [isExpanded, setIsExpanded] = useState(false);
  // Undefined means not loaded yet. An empty list counts as loaded, so a style without details is
  // not asked for twice.
  const [rows, setRows] = useState<readonly StyleSalesRow[]>();

  async function toggle() {
    setIsExpanded(!isExpanded);
    // `isExpanded` still has the value from this render, so true here means that the press has
    // just folded the item. Rows that are already there need no request either.
    if (isExpanded || rows) return;
    try {
      // The filter comes first so that the style, the page and the order given after it win over
      // keys of the same name. A response without `dataList` is kept as an empty list.
      const { dataList = [] } = await api.fetchSaleAnalysisDetailByStyle({
        ...filter,
        styleid: goods.styleid,
        curpageno: 1,
        ...orderedSkus,
      });
      setRows(dataList);
    } catch (error) {
      // Folds the item again. As `rows` is still undefined, the next press sends the request once
      // more.
      setIsExpanded(false);
      toast.show((error as Error).message);
    }
  }

  // While the request runs, the item is expanded but has no rows, so the arrow has turned and no
  // table is drawn. Folding in the meantime does not cancel the request; its rows are kept for the
  // next unfolding.
  return (
    <View style={styles.row}>
      <View style={styles.line}>
        <ImageView docIDs={goods.fileid} style={styles.picture} />
        <Pressable role="button" aria-expanded={isExpanded} style={styles.goodsBody} onPress={toggle}>
          <View style={styles.goodsTexts}>
            <View style={styles.line}>
              <EText numberOfLines={1} style={[styles.name, styles.goodsCode]}>
                {goods.code}
              </EText>
              <EText style={[styles.keyFigure, styles.goodsFigure]}>{params.moneyText(goods.money)}</EText>
            </View>
            <View style={styles.line}>
              <EText numberOfLines={1} style={styles.label}>
                {goods.name}
              </EText>
              <EText style={styles.fact}>{`${goods.num || 0} ${t('numUnit')}`}</EText>
            </View>
          </View>
          <IconFont
            name="unfold"
            size={18}
            color={colors.secondaryInfoColor}
            style={isExpanded && styles.expanded}
          />
        </Pressable>
      </View>
      {isExpanded && rows && (
        <ColorSizeTable
          containerStyle={styles.table}
          dataList={formateColorSizeData(rows, { colorIdKey: 'colorid', colorNameKey: 'mat_color' })}
          tabData={[
            { title: params.getColorName(), key: 'propdresColorName' },
            { title: params.getSizeName(), key: 'mat_size' },
            { title: t('sale'), key: 'salenum' },
            { title: t('goodsReturn'), key: 'backnum' },
            { title: t('money'), key: 'mat_money' },
          ]}
        />
      )}
    </View>
  );
}
