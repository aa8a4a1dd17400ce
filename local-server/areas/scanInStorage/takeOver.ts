import { type BillBody, type BillLineBody, CHARGE_LINE } from '@client/contract/bills';
import type { PreviewBill, PreviewSku, PreviewStyle } from '@client/contract/scanInStorage';
import type { SkuIds } from '../../book/Bill';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { searchKey } from '../../core/searchKey';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { saveStyle, styleFieldsOf, updateSkus } from '../goods/saveStyle';
import { relateSku } from '../partners/relatedGoods';

/** Which data an own style takes over, as the bits of `needsMark` say. */
const DATA = [
  [1, 'styleFileId', 'fileid'],
  [2, 'season', 'season'],
  [8, 'classId', 'classid'],
  [16, 'barcode', 'barcode'],
] as const;

export interface TakenBill extends PreviewBill {
  needsMark: number;
  finPay?: Record<string, string | number>;
  hashkey?: string;
}

type Entries = typeof colorEntries | typeof sizeEntries;

/** The id of a colour or size. One that the company lacks is added under its name. */
function entryId(set: AccountSet, table: Entries, id: string, name: string): string {
  const entries = set.table<{ id: string; sid: string; name: string }>(table as never);
  const known = entries.all().find((one) => (Number(id) ? one.sid === String(id) : one.name === name));
  if (known) return known.sid;
  if (!name) throw new Refusal(['颜色尺码不能为空', 'Goods need a colour and a size.']);
  const sid = String(Math.max(...entries.all().map((one) => Number(one.sid) || 0)) + 1);
  const [first] = entries.all();
  entries.add({ ...first!, id: sid, sid, name });
  return sid;
}

/** Without an own number, a new style has the partner's. */
const codeOf = ({ styleCode, providerStyleCode }: PreviewStyle) => styleCode || providerStyleCode;

const joined = (held: string, ids: string[]) =>
  [...new Set([...held.split(','), ...ids])].filter(Boolean).join();

const priceFields = (line: PreviewStyle) =>
  Object.fromEntries(
    [1, 2, 3, 4, 5].flatMap((sid) => {
      const price = (line as unknown as Record<string, unknown>)[`price${sid}`];
      return price === undefined || price === '' ? [] : [[`stdprice${sid}`, String(price)]];
    }),
  );

/** The own style of a received one: the matched one with what it takes over, or a new one. */
function ownStyle(call: Call, line: PreviewStyle, skus: SkuIds[], needsMark: number): Style {
  const { set } = call;
  const [colorids, sizeids] = [skus.map(({ colorId }) => colorId), skus.map(({ sizeId }) => sizeId)];
  const taken = Object.fromEntries(
    DATA.filter(([bit]) => needsMark & bit).map(([, received, field]) => [field, line[received] ?? '']),
  );
  const own = Number(line.styleId) ? set.table(styles).get(line.styleId) : undefined;
  if (own) {
    const style = set.table(styles).change(own.id, {
      ...(line.coverFlag === '1' && { ...taken, ...styleFieldsOf({ ...line }), name: line.styleName }),
      ...priceFields(line),
      colorids: joined(own.colorids, colorids),
      sizeids: joined(own.sizeids, sizeids),
    });
    updateSkus(set, style);
    return style;
  }
  const { pk } = saveStyle(call, undefined, {
    ...styleFieldsOf({ ...line }),
    ...taken,
    code: codeOf(line),
    name: line.styleName,
    purprice: line.price ?? line.colorSizeDetails[0]?.price ?? '0',
    ...priceFields(line),
    colorids: joined('', colorids),
    sizeids: joined('', sizeids),
  });
  return set.table(styles).get(pk);
}

/** What each style can't be taken over for, by the partner's style number. */
function refusals(set: AccountSet, details: PreviewStyle[]): Record<string, string> {
  const all = set.table(styles).all();
  const codes = details.map((line) => searchKey(codeOf(line)));
  const reasons = details.map((line, index): [string, string] | undefined => {
    if (Number(line.styleId)) return undefined;
    const isUsed =
      all.some(({ code }) => searchKey(code) === codes[index]) || codes.indexOf(codes[index]!) !== index;
    return isUsed
      ? [
          line.providerStyleCode,
          set.say([`款号${codeOf(line)}已存在`, `Style no. ${codeOf(line)} is already in use`]),
        ]
      : undefined;
  });
  return Object.fromEntries(reasons.filter((reason) => reason !== undefined));
}

const paymentsOf = (finPay: TakenBill['finPay'] = {}) =>
  Object.fromEntries(Object.entries(finPay).map(([way, value]) => [`finpay_${way}`, String(value ?? '')]));

/** The body of an own bill, after the goods that the company lacks have been created. */
export function takeOver(
  call: Call,
  bill: TakenBill,
): { body: BillBody } | { mapError: Record<string, string> } {
  const { set } = call;
  const isCharge = ({ specialFlag }: PreviewStyle) => String(specialFlag) === '1';
  const goods = bill.details.filter((line) => !isCharge(line));
  const mapError = refusals(set, goods);
  if (Object.keys(mapError).length) return { mapError };

  const lines = goods.flatMap((line): BillLineBody[] => {
    const skus = line.colorSizeDetails.map(({ colorId, color, sizeId, size }) => ({
      styleId: '',
      colorId: entryId(set, colorEntries, colorId, color),
      sizeId: entryId(set, sizeEntries, sizeId, size),
    }));
    const { id: styleId } = ownStyle(call, line, skus, Number(bill.needsMark));
    return line.colorSizeDetails.map((sku, index) => {
      const own = { ...skus[index]!, styleId };
      remember(set, bill, sku, own);
      return {
        mat_propdres_styleid: styleId,
        mat_propdres_colorid: own.colorId,
        mat_propdres_sizeid: own.sizeId,
        num: sku.num,
        price: sku.price,
        total: sku.total,
      };
    });
  });
  const charges = bill.details.filter(isCharge).map(({ styleId, num, price, total }) => ({
    mat_propdres_styleid: styleId,
    flag: CHARGE_LINE,
    num,
    price,
    total,
  }));
  const { dwid, totalsum, totalnum, finPay, hashkey, details: _, ...rest } = bill;
  return {
    body: {
      ...(rest as object),
      ...paymentsOf(finPay),
      action: 'add',
      dwid,
      hashkey,
      totalsum,
      totalnum,
      details: [...lines, ...charges],
    } as BillBody,
  };
}

function remember(set: AccountSet, { targetepid }: PreviewBill, { providerSku }: PreviewSku, own: SkuIds) {
  const [styleId, colorId, sizeId] = providerSku?.split('_') ?? [];
  if (!targetepid || !styleId || !colorId || !sizeId) return;
  relateSku(set, targetepid, { styleId, colorId, sizeId }, own);
}
