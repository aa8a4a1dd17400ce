import type { PartnerCharge } from '@client/contract/partners';
import type { PreviewBill, PreviewSku, PreviewStyle } from '@client/contract/scanInStorage';
import { type LineInput, skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl } from '../../core/addresses';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { magnitude, sumOf } from '../../core/numbers';
import { sumGroups } from '../../core/sums';
import { goodsClasses } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { dictionaries } from '../../seed/userData';
import { chargeKind } from '../partners/purchaseCharges';
import { ownSkuOf } from '../partners/relatedGoods';

type Goods = Pick<LineInput, 'styleId' | 'colorId' | 'sizeId' | 'num' | 'realprice' | 'total'>;

interface PreviewSource {
  /** The company whose goods these are. */
  from: AccountSet;
  lines: Goods[];
  charges?: PartnerCharge[];
  partnerId: string;
  src: string;
}

const picturesOf = ({ origin }: Call, { fileid }: Style) => {
  const url = firstPictureUrl(origin, fileid) || '';
  return { thumbUrl: url, picUrl: url, styleFileId: fileid };
};

const goodsDataOf = (call: Call, from: AccountSet, style: Style) => ({
  ...picturesOf(call, style),
  season: style.season,
  seasonName: dictionaries(from).sql_matseason?.find(({ id }) => id === style.season)?.name ?? '',
  classId: style.classid,
  className: nameOf(from, goodsClasses, style.classid),
  barcode: style.barcode ?? '',
});

/** Adds the data of the own style under names of their own, so that the user can keep them. */
const ownDataOf = (call: Call, own: Style | undefined) =>
  own &&
  Object.fromEntries(
    Object.entries(goodsDataOf(call, call.set, own)).map(([field, value]) => [`local_${field}`, value]),
  );

/** A charge as the lines of a bill have it. A kind that the buyer lacks has its name as id, and is added by the save. */
function chargeLine(set: AccountSet, { name, total }: PartnerCharge): PreviewStyle {
  const id = chargeKind(set, name)?.id ?? name;
  return {
    specialFlag: '1',
    styleId: id,
    styleOrigId: id,
    providerStyleCode: '',
    styleCode: '',
    styleName: name,
    coverFlag: '0',
    num: Number(total) < 0 ? '-1' : '1',
    price: magnitude(total),
    total,
    season: '',
    seasonName: '',
    year2: '',
    classId: '',
    className: '',
    marketdate: '',
    thumbUrl: '',
    picUrl: '',
    styleFileId: '',
    barcode: '',
    colorSizeDetails: [],
  };
}

/** What a company has sold, as the buyer can take it over. Goods that were matched before have their own ids. */
export function previewOf(
  call: Call,
  { from, lines, charges = [], partnerId, src }: PreviewSource,
): PreviewBill {
  const { set } = call;
  const groups = sumGroups(lines, { by: ({ styleId }) => styleId, sum: ['num', 'total'] });
  const ownStyles = set.table(styles).all();
  const details = [...groups].map(([styleId, { rows, num, total }]): PreviewStyle => {
    const style = from.table(styles).get(styleId);
    const matched = rows.map((line) => ownSkuOf(set, from.profile.epid, line));
    const sameCode = ownStyles.find(({ code }) => code === style.code);
    // Lines that were split into own colours and sizes have no match, so the partner's style number decides.
    const takenOver = ownStyles.findLast(
      ({ orgCode, dwid, delflag }) => orgCode === style.code && dwid === partnerId && delflag === '0',
    );
    const own =
      set.table(styles).find(matched.find(Boolean)?.styleId) ??
      (sameCode?.delflag === '0' ? sameCode : takenOver);
    const colorSizeDetails = rows.map((line, index): PreviewSku => {
      const names = skuNames(from, line);
      const related = matched[index];
      const ownNames = related && skuNames(set, related);
      return {
        color: ownNames?.color ?? names.color,
        colorId: related?.colorId ?? '0',
        size: ownNames?.size ?? names.size,
        sizeId: related?.sizeId ?? '0',
        num: line.num,
        price: line.realprice,
        total: line.total,
        capability: '1',
        providerSku: skuKey(line),
      };
    });
    return {
      styleId: own?.id ?? '0',
      styleOrigId: styleId,
      providerStyleCode: style.code,
      // The number of a disabled style can't be used again: the user enters another one.
      styleCode: own?.code ?? (sameCode ? '' : style.code),
      styleName: own?.name ?? style.name,
      coverFlag: own ? '0' : '1',
      num,
      total,
      year2: style.year,
      marketdate: style.marketdate ?? '',
      ...goodsDataOf(call, from, style),
      ...ownDataOf(call, own),
      colorSizeDetails,
    };
  });
  return {
    totalnum: sumOf(lines.map(({ num }) => num)),
    totalsum: sumOf([...lines, ...charges].map(({ total }) => total)),
    src,
    dwid: partnerId,
    dwname: nameOf(set, partners, partnerId),
    details: [...details, ...charges.map((charge) => chargeLine(set, charge))],
  };
}
