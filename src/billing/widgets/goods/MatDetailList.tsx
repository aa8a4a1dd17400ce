/*
 * Lists styles with the shared header row and, for each unfolded style, one cell per detail. Rows
 * are display data from the page, which also owns the fold state. Quantity and sum reach the
 * header as labelled texts, since this list has no column titles. Neither rows nor details can be
 * pressed here; only deleting a style and folding it are reported back.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { Id } from '@client/contract/session';
import { RecycledList } from '@client/vek-component/list/RecycledList';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Amount } from '../../lines/billLine';
import { discountText } from '../../money/discountText';
import { MatDetailGoodsHeader } from './MatDetailGoodsHeader';
import { MatDetailSKUCell, type SkuCellItem } from './MatDetailSKUCell';

/**
 * The fields from desc on serve only the calculation text, which replaces the desc of the row's
 * details.
 */
export interface MatDetailRow {
  name?: string;
  code?: string;
  totalNum?: Amount;
  totalSum?: Amount;
  /**
   * The two ids are used only in the React key. The position is added to it, so repeated or
   * missing ids still give unique keys.
   */
  details?: readonly (SkuCellItem & { colorId?: Id; sizeId?: Id })[];
  isShowDetails?: boolean;
  /** A row with `num` and no `desc` gives all its details the text "price*num*discount=total". */
  desc?: string;
  num?: Amount;
  price?: Amount;
  discount?: Amount;
  total?: Amount;
}

interface MatDetailListProps<Row> {
  datas?: readonly Row[];
  onDeleteOneItem?(row: Row): void;
  /**
   * Called only for rows with details, as others get no arrow. The page must change isShowDetails
   * itself.
   */
  onPressTriangleItem?(row: Row): void;
}

/**
 * Price 20, num 3 and total 48 give "20*3*", the discount text and "=48". Without num, or with num
 * 0, the result is undefined and each detail keeps its own desc.
 */
const calculationOf = ({ desc, price, num, discount, total }: MatDetailRow) =>
  num && !desc ? `${price}*${num}*${discountText(discount)}=${total}` : undefined;

/** A list of styles and their colours and sizes, for pages without a bill store. */
export const MatDetailList = observer(function MatDetailList<Row extends MatDetailRow>({
  datas = [],
  onDeleteOneItem,
  onPressTriangleItem,
}: MatDetailListProps<Row>) {
  const { t } = useTranslation();
  // One parameter for the whole list: either all rows carry the replenishment tag or none does.
  const repFlag = useGlobalData(BizParamsStore).checkSecondFlag() ? '1' : '0';
  // A missing quantity or sum is shown as 0, so these two columns are not left out.
  const labelled = (label: string, value: Amount = 0) => t('labelValue', { label, value });
  return (
    <RecycledList
      data={datas}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item: row, index }) => (
        <View>
          <MatDetailGoodsHeader
            rowKey={`style_${index}`}
            item={{
              name: row.name,
              code: row.code,
              isShowDetails: row.isShowDetails,
              repFlag,
              totalNum: labelled(t('num'), row.totalNum),
              totalSum: labelled(t('total'), row.totalSum),
            }}
            onDeleteOneItem={onDeleteOneItem && (() => onDeleteOneItem(row))}
            onPressTriangleItem={row.details?.length ? () => onPressTriangleItem?.(row) : undefined}
          />
          {row.isShowDetails &&
            row.details?.map((detail, position) => (
              <MatDetailSKUCell
                key={[detail.colorId, detail.sizeId, position].join('_')}
                item={{ ...detail, desc: calculationOf(row) ?? detail.desc }}
              />
            ))}
        </View>
      )}
    />
  );
});
