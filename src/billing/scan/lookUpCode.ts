import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc, type StyleCodeResult } from '@/core/scan/ScanDataSvc';
import { BillType } from '../BillType';
import type { BillPartner } from '../billRecord';
import { isPartnerId } from '../goods/billKinds';
import { GoodsRecords } from '../goods/GoodsRecords';
import { MatSvc } from '../goods/MatSvc';
import { type BillLine, type MatModel } from '../lines/billLine';
import { sameFields } from '../lines/groups';
import { codeError } from './codeError';
import type { NewLineOptions, SkuRecords } from './configSku';
import type { CodeClaim } from './ScanGate';
import { checksUniqueCodes, serverAllowsCode } from './uniqueCodes';

/** What looking up a code needs of its form. */
export interface ScanHost {
  readonly billType: BillType;
  /** False while returns are scanned. */
  readonly goodsWanted: boolean;
  readonly isScanByGroup: boolean;
  /** Unique codes stay on their lines, and are checked only against those. */
  readonly keepsCodes: boolean;
  /** Return limit in days; 0 means none. */
  readonly salesBackExpire: number;
  readonly customer?: BillPartner;
  billHasSameUniCodeSku(code: string): boolean;
  saveCustomerItem(customer: BillPartner): void;
  configSKU(
    matModel: MatModel,
    color: SkuRecords['color'],
    size: SkuRecords['size'],
    isReturn: boolean,
    options: Pick<NewLineOptions, 'uniCode'>,
  ): Promise<BillLine>;
}

/** `fromUniCode`: the unique code, when it passed the checks of this kind of bill. */
export type GoodsResult = StyleCodeResult & { fromUniCode?: string };

export interface BuiltLines {
  /** The first line. */
  sku: BillLine;
  /** All lines of a group scan. */
  skus?: BillLine[];
  matModel: MatModel;
}

/** With a `claim`, the code is reserved from now on, so that a second scan of it is refused. */
export async function uniCodeValid(form: ScanHost, code: string, claim?: CodeClaim): Promise<boolean> {
  if (form.billHasSameUniCodeSku(code)) return false;
  claim?.reserve(code);
  return serverAllowsCode(code, form.billType, form.goodsWanted);
}

/** The SKU behind a code, or nothing. Throws when its piece may not go onto the bill. */
export async function loadGoodsResultByCode(
  form: ScanHost,
  code: string,
  claim: CodeClaim,
): Promise<GoodsResult | undefined> {
  const result = await container.resolve(ScanDataSvc).loadStyleResultByCode(code);
  if (!result || !container.resolve(BizParamsStore).isEnableUinCode()) return result;
  if (form.keepsCodes && result.uniCode) {
    if (form.billHasSameUniCodeSku(result.uniCode)) throw new Error(i18n.t('uniqueCodeUsed'));
    claim.reserve(result.uniCode);
    return { ...result, fromUniCode: result.uniCode };
  }
  if (!checksUniqueCodes(form.billType)) return result;
  // Intended: an ordinary barcode is checked but not reserved. Two quick scans of it are two pieces.
  if (!(await uniCodeValid(form, code, result.uniCode ? claim : undefined)))
    throw new Error(i18n.t('uniqueCodeUsed'));
  return { ...result, fromUniCode: result.uniCode };
}

/** The partner's record may have been synchronised since it was chosen. */
async function refreshCustomer(form: ScanHost, id: Id | undefined) {
  const record = isPartnerId(id) && (await container.resolve(CustomerDao).getCustomerWithID(id));
  const { customer } = form;
  if (!record || !customer || !sameId(customer.id, id)) return;
  const fresh = { ...customer, ...record };
  if (!sameFields(fresh, customer)) form.saveCustomerItem(fresh);
}

async function handleSKUByMat(
  form: ScanHost,
  { matModel, color, size }: SkuRecords,
  isReturn: boolean,
  uniCode: string | undefined,
): Promise<BillLine> {
  const line = await form.configSKU(matModel, color, size, isReturn, { uniCode });
  const customerId = form.customer?.id;
  if (
    form.billType === BillType.Sale &&
    !form.goodsWanted &&
    isPartnerId(customerId) &&
    form.salesBackExpire
  ) {
    await container.resolve(MatSvc).handleSkuForBackExpire(line, customerId, form.salesBackExpire);
  }
  return line;
}

/** The line of a code or, in group mode, one line per size of its colour. Rejects with a message for the user. */
export async function buildSKUByCode(
  form: ScanHost,
  code: string,
  isReturn: boolean,
  claim: CodeClaim,
): Promise<BuiltLines> {
  const result = await loadGoodsResultByCode(form, code, claim);
  if (!result) throw codeError('noGoodsForCode', code);
  const { styleid, colorid, sizeid, fromUniCode } = result;
  kwlog(`buildSKUByCode ${code}: style ${styleid} color ${colorid} size ${sizeid}`);

  const dictionaries = container.resolve(ColorSizeDao);
  const [matModel, color, size] = await Promise.all([
    container.resolve(GoodsRecords).read(styleid),
    dictionaries.getColorItem(colorid),
    dictionaries.getSizeItem(sizeid),
    refreshCustomer(form, form.customer?.id),
  ]);
  const sizes = form.isScanByGroup ? matModel?.sizeItems : size && [size];
  if (!matModel || !color || !sizes?.length) throw codeError('goodsMissingOnDevice', code);

  const skus = await Promise.all(
    // A unique code names one piece, so only the line of its own size carries it.
    sizes.map((each) =>
      handleSKUByMat(
        form,
        { matModel, color, size: each },
        isReturn,
        each.sid === sizeid ? fromUniCode : undefined,
      ),
    ),
  );
  return { sku: skus[0]!, ...(form.isScanByGroup && { skus }), matModel };
}
