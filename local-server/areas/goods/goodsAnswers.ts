/*
 * Joins the answers of the goods modules into one list and adds two short ones, for a style's
 * record and for the barcodes of its SKUs.
 */
import { goodsOps } from '@client/contract/goods';
import { skusOf } from '../../book/findSku';
import { answer } from '../../core/answer';
import { styles } from '../../seed/goods';
import { adjustmentAnswers } from './adjustments';
import { analysisAnswer } from './analysis';
import { cloudBillAnswers } from './cloudBill';
import { mediaAnswers } from './media';
import { propertyEditAnswers } from './propertyEdits';
import { providerHistoryAnswer } from './providerHistory';
import { saveStyleAnswer } from './saveStyle';
import { skuSettingAnswers } from './skuSettings';
import { styleActionAnswers } from './styleActions';
import { styleFigureAnswers } from './styleFigures';
import { styleListAnswer } from './styleList';
import { styleRecord } from './styleRecord';
import { subStyleAnswer } from './subStyle';

/**
 * A new goods answer must be entered here to be part of the list: an array is spread, a single
 * answer stands as it is. The barcodes answer renames the stored colorid and sizeid to colorId and
 * sizeId, the spelling its rows use.
 */
export const goodsAnswers = [
  ...adjustmentAnswers,
  analysisAnswer,
  ...cloudBillAnswers,
  ...propertyEditAnswers,
  providerHistoryAnswer,
  saveStyleAnswer,
  ...skuSettingAnswers,
  ...mediaAnswers,
  ...styleActionAnswers,
  ...styleFigureAnswers,
  styleListAnswer,
  subStyleAnswer,
  answer(goodsOps.load, ({ pk }, call) => styleRecord(call, call.set.table(styles).get(pk))),
  answer(goodsOps.barcodes, ({ styleid }, { set }) => ({
    dataList: skusOf(set, styleid).map(({ id, colorid, sizeid, barcode }) => ({
      id,
      colorId: colorid,
      sizeId: sizeid,
      barcode,
    })),
  })),
];
