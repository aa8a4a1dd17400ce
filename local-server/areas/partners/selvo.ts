/*
 * Opens a partner's bill by its code and matches its goods to the caller's own. The preview finds
 * the bill in the partner's account set and gives each received line a state, from a stored
 * relation down to no style at all. The user can then try a choice for a line, ask for one line
 * again, and finally commit the choices, which is the only step that stores relations. Each of the
 * four requests looks the bill up again and checks that it was written for the caller's company.
 */
import {
  type SelvoCandidate,
  type SelvoMatch,
  SelvoRefusal,
  type SelvoRelation,
  SelvoState,
  selvoOps,
} from '@client/contract/selvo';
import type { Bill, BillLine, SkuIds } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { findSku } from '../../book/findSku';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { accountSets } from '../../seed/accounts';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { partnerIdOf } from './linkedCompanies';
import { relatedSku } from './partnerRelations';
import { receivedLines } from './receivedLines';
import { relateSku } from './relatedGoods';

/** "SELVO:", the partner's epid, a point and the id of its bill. */
const codePattern = /^SELVO:(\d+)\.(\d+)$/;

/**
 * The bill travels with the account set it belongs to, because the ids on its lines can only be
 * turned into names there.
 */
interface SharedBill {
  partner: AccountSet;
  bill: Bill;
}

/**
 * An unknown company, an unknown bill and a voided one all get this same refusal.
 */
const notFound = () =>
  new Refusal(['单据不存在或已作废', 'This bill does not exist or has been voided.'], -1, {
    msgId: SelvoRefusal.notFound,
  });

/** A valid bill that a partner has written for the caller's company. */
function sharedBill({ service, set }: Call, epid = '', sn = ''): SharedBill {
  // The epid comes from the request, so it must be a known one before its account set is asked
  // for.
  if (!accountSets.some((one) => one.epid === epid)) throw notFound();
  const partner = service.accountSet(epid);
  const bill = bookOf(partner)
    .validBills()
    .find(({ id }) => id === sn);
  if (!bill) throw notFound();
  // The caller's company as the partner's set knows it: the bill names its customer by that id,
  // not by an epid.
  const customerId = partnerIdOf(partner, set.profile.epid);
  // The id is tested first, so that a missing one can't equal a missing partner on the bill.
  if (customerId && bill.partnerId === customerId) return { partner, bill };
  throw new Refusal(['该单据不是开给本公司的', 'This bill was written for another company.'], -1, {
    msgId: SelvoRefusal.foreign,
  });
}

/**
 * ' Red' and 'red' count as the same name.
 */
const isSameName = (one: string, other: string) => one.trim().toLowerCase() === other.trim().toLowerCase();

/**
 * The style with all its colours and sizes, for the user to choose from.
 */
function candidateOf(
  set: AccountSet,
  { id, code, name, fileid, colorids, sizeids }: Style,
): Required<SelvoCandidate> {
  return {
    styleId: id,
    code,
    name,
    fileid,
    colors: colorids.split(',').map((sid) => ({ id: sid, name: nameOf(set, colorEntries, sid) })),
    sizes: sizeids.split(',').map((sid) => ({ id: sid, name: nameOf(set, sizeEntries, sid) })),
  };
}

function styleFields({ origin }: Call, { id, code, name, fileid }: Style) {
  return {
    localStyleId: id,
    localStyleCode: code,
    localStyleName: name,
    localFileid: fileid,
    localFileUrl: firstPictureUrl(origin, fileid),
  };
}

/** Matched in the given state, or waiting for a colour and size if the style lacks this one. */
function matchedAs(call: Call, state: string, own: SkuIds): SelvoMatch {
  const { set } = call;
  const style = set.table(styles).get(own.styleId);
  const sku = findSku(set, own);
  // The style is settled at this point, so it is the only candidate, and just its colour and size
  // are left to choose.
  if (!sku) {
    return {
      matchState: SelvoState.colorPending,
      ...styleFields(call, style),
      candidates: [candidateOf(set, style)],
    };
  }
  const { color, size } = skuNames(set, own);
  return {
    matchState: state,
    ...styleFields(call, style),
    localMatId: sku.id,
    localColorId: own.colorId,
    localSizeId: own.sizeId,
    localColorName: color,
    localSizeName: size,
  };
}

/**
 * 'STYLE' means that the style itself is disabled, 'SKU' that a stored relation leads to a colour
 * and size that can no longer be found.
 */
function disabled(call: Call, style: Style, disabledReason: 'SKU' | 'STYLE') {
  return { matchState: SelvoState.styleDisabled, ...styleFields(call, style), disabledReason };
}

/** By the stored relation, else by the style number, else by the factory's own number. */
function matchOf(
  call: Call,
  { partner }: SharedBill,
  line: SkuIds,
): SelvoMatch & { disabledReason?: string } {
  const { set } = call;
  const related = relatedSku(set, partner, line);
  // A stored relation decides alone. If its goods are disabled or gone, that is reported and the
  // names are not tried.
  if (related) {
    const style = set.table(styles).get(related.styleId);
    if (style.delflag === '1') return disabled(call, style, 'STYLE');
    return findSku(set, related)
      ? matchedAs(call, SelvoState.related, related)
      : disabled(call, style, 'SKU');
  }
  const names = skuNames(partner, line);
  const own = set.table(styles).all();
  const equal = own.filter(({ code }) => isSameName(code, names.style.code));
  // Several styles may share a number. One in use is preferred, and a disabled one is reported
  // only if there is no other.
  const style = equal.find(({ delflag }) => delflag === '0') ?? equal[0];
  if (style?.delflag === '1') return disabled(call, style, 'STYLE');
  if (style) {
    const { colors, sizes } = candidateOf(set, style);
    const color = colors.find(({ name }) => isSameName(name, names.color));
    const size = sizes.find(({ name }) => isSameName(name, names.size));
    // A colour or size without a namesake doesn't end the match here. `matchedAs` looks the
    // combination up and reports it as pending if the style lacks it.
    const sku = { styleId: style.id, colorId: String(color?.id ?? ''), sizeId: String(size?.id ?? '') };
    return matchedAs(call, SelvoState.exact, sku);
  }
  // The factory's number must be equal to the letter, unlike the style number above. It gives only
  // candidates, even if there is just one, so the user confirms the style.
  const candidates = own
    .filter(({ orgCode, delflag }) => orgCode === names.style.code && delflag === '0')
    .map((one) => candidateOf(set, one));
  return candidates.length
    ? { matchState: SelvoState.candidates, candidates }
    : { matchState: SelvoState.noStyle };
}

type PartnerSku = Pick<SelvoRelation, 'srcStyleCode' | 'srcColorName' | 'srcSizeName'>;

/**
 * The request describes a line by the partner's code and names. The line found supplies the
 * partner's ids, which a relation is stored under.
 */
function lineOf({ partner, bill }: SharedBill, sku: PartnerSku): BillLine {
  const line = bill.lines.find((one) => {
    const { style, color, size } = skuNames(partner, one);
    return style.code === sku.srcStyleCode && color === sku.srcColorName && size === sku.srcSizeName;
  });
  if (line) return line;
  const name = `${sku.srcStyleCode} ${sku.srcColorName}/${sku.srcSizeName}`;
  throw new Refusal([`单据中没有${name}`, `The bill has no ${name}.`]);
}

/**
 * Ids are made text, the form that `SkuIds` and the lookups use.
 */
const ownSku = ({ styleId, colorId, sizeId }: SelvoRelation): SkuIds => ({
  styleId: String(styleId),
  colorId: String(colorId),
  sizeId: String(sizeId),
});

export const selvoAnswers = [
  answer(selvoOps.preview, ({ code }, call) => {
    const { set, origin } = call;
    if (set.param('selvo_code_enable') !== '1') {
      throw new Refusal(['未启用合作伙伴码', 'Partner codes are switched off.'], -1, {
        msgId: SelvoRefusal.disabled,
      });
    }
    // 'SELVO:7002.31' gives epid '7002' and bill '31'. The empty array keeps the destructuring
    // from failing when the code doesn't fit the pattern; both parts are then undefined.
    const [, epid, sn] = codePattern.exec(code) ?? [];
    const shared = sharedBill(call, epid, sn);
    const { partner, bill } = shared;
    // Pieces that the partner has ended are already taken off here, so `num` is what the caller
    // can expect to receive.
    const details = receivedLines(bookOf(partner), bill).map((line) => {
      const { style, color, size } = skuNames(partner, line);
      return {
        rowKey: line.id,
        styleCode: style.code,
        styleName: style.name,
        colorName: color,
        sizeName: size,
        num: line.num,
        fileUrl: firstPictureUrl(origin, style.fileid),
        ...matchOf(call, shared, line),
      };
    });
    const src = {
      epid: partner.profile.epid,
      sn: bill.id,
      billno: bill.billno,
      billtype: bill.kind.type,
      compName: partner.profile.name,
    };
    // Charges are no goods and have no place among the details, so the flag tells the client that
    // the bill has some.
    return { data: { src, details, specialSkipped: bill.charges.length ? '1' : '0' } };
  }),

  answer(selvoOps.saveRel, (params, call) => {
    // Called only for its refusals, when the bill or the line doesn't exist. The choice is shown
    // as a match but not stored.
    lineOf(sharedBill(call, params.srcEpid, params.srcSn), params);
    return { data: { row: matchedAs(call, SelvoState.related, ownSku(params)) } };
  }),

  answer(selvoOps.matchOne, ({ srcEpid, srcSn, ...sku }, call) => {
    const shared = sharedBill(call, srcEpid, srcSn);
    return { data: { row: matchOf(call, shared, lineOf(shared, sku)) } };
  }),

  answer(selvoOps.commitRels, ({ srcEpid, srcSn, rels }, call) => {
    requireRight(call);
    const shared = sharedBill(call, srcEpid, srcSn);
    // All lines are looked up before the first relation is stored, so a line that the bill lacks
    // refuses the request with nothing written.
    const related = rels.map((relation) => ({ line: lineOf(shared, relation), own: ownSku(relation) }));
    for (const { line, own } of related) {
      if (!findSku(call.set, own))
        throw new Refusal(['商品的颜色尺码不存在', 'The style does not have this colour and size.']);
      // Stored per colour and size of the partner, not per bill, so later bills with the same
      // goods are matched by it too.
      relateSku(call.set, srcEpid, line, own);
    }
    return {};
  }),
];
