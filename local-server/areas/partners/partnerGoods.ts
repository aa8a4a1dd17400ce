/*
 * Shows a partner company's goods beside the own ones and keeps the links between them. Links are
 * stored per colour and size, and a style counts as linked once it has such a relation. Each
 * answer that needs the partner resolves it through partnershipOf, then reads goods from two
 * account sets whose ids are unrelated; names and style numbers are what the two have in common.
 * Links come about by hand, by confirming suggestions, or by copying the partner's style into the
 * own goods.
 */
import { goodsOps } from '@client/contract/goods';
import { type PartnerGoodsRow, type PartnerSku, partnerOps } from '@client/contract/partners';
import { permissionMap } from '@client/contract/permissions';
import { skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { skusOf } from '../../book/findSku';
import type { AccountSet, TableDefinition } from '../../core/AccountSet';
import { pictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { containsText, pageOf } from '../../core/selectRows';
import { colorEntries, sizeEntries } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { companyOf, isProviderSide, type ReceivedKey } from './linkedCompanies';
import { relate, relationsWith, type SkuRelation, unrelate } from './partnerRelations';

const { edit, add } = permissionMap.goodsManage;

/**
 * File ids are joined by commas, and a style without pictures would otherwise yield one empty id,
 * hence the filter.
 */
export const pictureUrls = (origin: string, { fileid }: Pick<Style, 'fileid'>) =>
  fileid
    .split(',')
    .filter(Boolean)
    .map((id) => pictureUrl(origin, id));

const stylesInUse = (set: AccountSet) =>
  set
    .table(styles)
    .all()
    .filter(({ delflag }) => delflag === '0');

/**
 * Renames the id fields to the form that skuKey and the relations use.
 */
const skuIdsOf = (set: AccountSet, styleId: string) =>
  skusOf(set, styleId).map(({ colorid, sizeid }) => ({ styleId, colorId: colorid, sizeId: sizeid }));

/** The relations with the company behind a request's partner, and what changes them. */
function partnershipOf(call: Call, key: ReceivedKey) {
  const { set } = call;
  const partner = companyOf(call, key);
  const isProvider = isProviderSide(key.isProvider);
  return {
    partner,
    // A function, so that the relations are read when asked for, and answers that only write do
    // not load them.
    relations: () => relationsWith(set, partner, isProvider),
    relate: (styleId: string, relations: readonly SkuRelation[]) =>
      relate(set, partner, isProvider, styleId, relations),
    // The style id here and in relate is the partner's, not the own one.
    unrelate: (styleId: string) => unrelate(set, partner, isProvider, styleId),
  };
}

/**
 * Without a style the fields are present but empty, so linked and unlinked rows have the same
 * shape.
 */
const ownFields = (origin: string, style?: Style) => ({
  styleId: style?.id ?? '',
  styleName: style?.name ?? '',
  styleCode: style?.code ?? '',
  styleFileId: style ? pictureUrls(origin, style) : [],
});

const partnerFields = (origin: string, style: Style) => ({
  partnerStyleId: style.id,
  partnerStyleName: style.name,
  partnerStyleCode: style.code,
  partnerStyleFileId: pictureUrls(origin, style),
});

const goodsSearch = { codeOrName: ['partnerStyleCode', 'partnerStyleName'] } as const;

function goodsRows(call: Call, key: ReceivedKey): PartnerGoodsRow[] {
  const { set, origin } = call;
  const { partner, relations } = partnershipOf(call, key);
  // Several relations of one partner style fall together into one entry, which gives the own style
  // to show. The partner's style id then serves as bindRelId, and an empty bindRelId marks the row
  // as unlinked.
  const ownStyles = new Map(relations().map(({ partner: { styleId }, own }) => [styleId, own.styleId]));
  return stylesInUse(partner).map((style) => ({
    ...partnerFields(origin, style),
    ...ownFields(origin, set.table(styles).find(ownStyles.get(style.id))),
    bindRelId: ownStyles.has(style.id) ? style.id : '',
  }));
}

/** Colours and sizes correspond when they have the same names. */
const nameKey = (set: AccountSet, sku: Parameters<typeof skuNames>[1]) => {
  // The line break keeps the two names apart, so that "ab" with "c" does not equal "a" with "bc".
  // The suggestedSkus answer builds the same key by hand, so the two must change together.
  const { color, size } = skuNames(set, sku);
  return `${color}\n${size}`;
};

/** The own style with the same number as an unlinked one of the partner, with the colours and sizes that both have. */
function suggestions(call: Call, key: ReceivedKey) {
  const { set } = call;
  const { partner } = partnershipOf(call, key);
  // Style numbers are compared without regard to case. If several own styles in use share a
  // number, the last one is taken.
  const byCode = new Map(stylesInUse(set).map((style) => [style.code.toLowerCase(), style]));
  return goodsRows(call, key).flatMap((row) => {
    const own = row.bindRelId ? undefined : byCode.get(row.partnerStyleCode.toLowerCase());
    if (!own) return [];
    const ownSkus = new Map(skuIdsOf(set, own.id).map((sku) => [nameKey(set, sku), sku]));
    const relations = skuIdsOf(partner, row.partnerStyleId).flatMap((sku): SkuRelation[] => {
      // Only pairs present on both sides become relations: red S and red M at the partner against
      // own red M and blue M leave just red M.
      const same = ownSkus.get(nameKey(partner, sku));
      return same ? [{ partner: sku, own: same }] : [];
    });
    // A style with the same number but no colour and size in common is not suggested. The own
    // fields come last to replace the empty ones of the unlinked row.
    return relations.length ? [{ row: { ...row, ...ownFields(call.origin, own) }, relations }] : [];
  });
}

/** The own dictionary's ids of a partner's colours or sizes, joined by ",". Refuses a name that it lacks. */
function ownSids<Entry extends { id: string; sid: string; name: string; delflag: string }>(
  { set }: Call,
  partner: AccountSet,
  dictionary: TableDefinition<Entry>,
  sids: string,
): string {
  // Goes from the partner's sid to the name and from there to the own sid, keeping the order: if
  // "3,5" are red and blue there, and red is 8 and blue 2 here, the result is "8,2". Deleted
  // entries of the partner are included, since only their names are needed.
  const nameOfSid = new Map(
    partner
      .table(dictionary)
      .all()
      .map(({ sid, name }) => [sid, name]),
  );
  const own = set.table(dictionary).all();
  return sids
    .split(',')
    .map((sid) => {
      const name = nameOfSid.get(sid);
      // The own entry must be in use. A sid unknown to the partner has no name, matches nothing
      // and is refused as well.
      const entry = own.find((one) => one.name === name && one.delflag === '0');
      if (entry) return entry.sid;
      throw new Refusal([`请先新增颜色或尺码“${name}”`, `Add the colour or size "${name}" to yours first.`]);
    })
    .join();
}

export const partnerGoodsAnswers = [
  answer(partnerOps.goods, ({ isProvider, customerId, providerId, onlyNoBind, ...params }, call) => {
    // The partner's keys and onlyNoBind are split off above, so that pageOf does not receive them
    // as conditions on the rows.
    const rows = goodsRows(call, { isProvider, customerId, providerId });
    return pageOf(onlyNoBind === '1' ? rows.filter(({ bindRelId }) => !bindRelId) : rows, params, {
      search: goodsSearch,
      ignores: ['nodecode'],
      // Linked goods come first.
      order: (a, b) => Number(b.bindRelId !== '') - Number(a.bindRelId !== ''),
    });
  }),

  answer(partnerOps.skus, ({ styleId, ...key }, call) => {
    const { set } = call;
    const { partner, relations } = partnershipOf(call, key);
    // Keyed by text, because two objects with equal ids would not match as Map keys.
    const ownSkus = new Map(relations().map((one) => [skuKey(one.partner), one.own]));
    const rows = skuIdsOf(partner, styleId).map((sku): PartnerSku => {
      const names = skuNames(partner, sku);
      // For an unlinked colour and size this is undefined, and the four own fields are left out of
      // the row.
      const own = ownSkus.get(skuKey(sku));
      return {
        partnerSkuId: skuKey(sku),
        partnerSkuColorName: names.color,
        partnerSkuSizeName: names.size,
        ...(own && {
          skuColorId: own.colorId,
          skuColorName: skuNames(set, own).color,
          skuSizeId: own.sizeId,
          skuSizeName: skuNames(set, own).size,
        }),
      };
    });
    return { data: { rows } };
  }),

  answer(partnerOps.suggestedSkus, ({ styleId, skuList }, { set }) => {
    // Works from the names in the request and the own style chosen there, without reading the
    // partner's goods. Entries with no counterpart are left out, and nothing is stored.
    const ownSkus = new Map(skuIdsOf(set, styleId).map((sku) => [nameKey(set, sku), sku]));
    const rows = skuList.flatMap(({ partnerSkuId, partnerSkuColorName, partnerSkuSizeName }) => {
      const own = ownSkus.get(`${partnerSkuColorName}\n${partnerSkuSizeName}`);
      return own
        ? [
            {
              partnerSkuId,
              skuColorId: own.colorId,
              skuColorName: partnerSkuColorName,
              skuSizeId: own.sizeId,
              skuSizeName: partnerSkuSizeName,
            },
          ]
        : [];
    });
    return { data: { rows } };
  }),

  answer(partnerOps.bindGoods, ({ partnerStyleId, styleId, skuList, ...key }, call) => {
    requireRight(call, edit);
    const { set } = call;
    const { partner, relate: replace } = partnershipOf(call, key);
    // The ids in the request serve only as keys into these two maps, so a relation can only join
    // colours and sizes that both styles really have.
    const own = new Map(skuIdsOf(set, set.table(styles).get(styleId).id).map((sku) => [skuKey(sku), sku]));
    const partnerSkus = new Map(skuIdsOf(partner, partnerStyleId).map((sku) => [skuKey(sku), sku]));
    const relations = skuList.map(({ partnerSkuId, skuColorId, skuSizeId }): SkuRelation => {
      const chosen = own.get(skuKey({ styleId, colorId: skuColorId, sizeId: skuSizeId }));
      const partnerSku = partnerSkus.get(partnerSkuId);
      if (chosen && partnerSku) return { partner: partnerSku, own: chosen };
      throw new Refusal(['颜色尺码不存在', 'The style has no such colour and size.']);
    });
    if (!relations.length) {
      throw new Refusal(['请至少绑定一个颜色尺码', 'Link at least one colour and size.']);
    }
    // Reached only when every pair was found; a single wrong one refuses the request before any
    // link changes.
    replace(partnerStyleId, relations);
    return {};
  }),

  answer(partnerOps.unbindGoods, ({ bindRelId, ...key }, call) => {
    requireRight(call, edit);
    // bindRelId is the partner's style id, as goodsRows hands it out.
    partnershipOf(call, key).unrelate(bindRelId);
    return {};
  }),

  answer(partnerOps.addGoods, async ({ customerSpuIds, ...key }, call) => {
    requireRight(call, add);
    const { set } = call;
    const { partner, relate: replace } = partnershipOf(call, key);
    // A list in JSON is decoded as it arrives.
    const ids = customerSpuIds as unknown as (string | number)[];
    // Includes deleted own styles, unlike stylesInUse, so their numbers are also refused.
    const usedCodes = new Set(
      set
        .table(styles)
        .all()
        .map(({ code }) => code.toLowerCase()),
    );
    // All are checked before the first one is saved.
    const copies = ids.map((id) => {
      const style = partner.table(styles).get(String(id));
      const { code, name, fileid } = style;
      if (usedCodes.has(code.toLowerCase())) {
        throw new Refusal([
          `款号 ${code} 已存在，请直接绑定`,
          `You have style no. ${code} already. Link it instead.`,
        ]);
      }
      // Translating the colours and sizes can refuse the request, so it belongs to this checking
      // pass and not to the saving below.
      const colorids = ownSids(call, partner, colorEntries, style.colorids);
      const sizeids = ownSids(call, partner, sizeEntries, style.sizeids);
      return { style, fields: { code, name, fileid, colorids, sizeids } };
    });
    for (const { style, fields } of copies) {
      // Saves through the ordinary goods operation and waits for it, because the new style's id
      // and its colours and sizes are needed for the links that follow.
      const { pk } = (await call.run(goodsOps.save.id, { jsonparam: fields })) as { pk: string };
      const own = new Map(skuIdsOf(set, pk).map((sku) => [nameKey(set, sku), sku]));
      // The copy was given own colours and sizes with the partner's names, which is why each
      // lookup by name is taken to succeed.
      replace(
        style.id,
        skuIdsOf(partner, style.id).map((sku) => ({ partner: sku, own: own.get(nameKey(partner, sku))! })),
      );
    }
    return {};
  }),

  answer(partnerOps.suggestedGoods, ({ isProvider, customerId, providerId, ...params }, call) => {
    const rows = suggestions(call, { isProvider, customerId, providerId }).map(({ row }) => row);
    // onlyNoBind has nothing left to decide, as suggestions covers unlinked goods only.
    return pageOf(rows, params, { search: goodsSearch, ignores: ['nodecode', 'onlyNoBind'] });
  }),

  answer(partnerOps.confirmSuggestions, ({ codeOrName = '', ...key }, call) => {
    requireRight(call, edit);
    const { relate: replace } = partnershipOf(call, key);
    // Tests the same fields as the search in suggestedGoods, so that confirming applies to the
    // goods which that search text selects.
    const isFound = (row: PartnerGoodsRow) =>
      goodsSearch.codeOrName.some((field) => containsText(row[field], codeOrName));
    // The suggestions are worked out anew from the current data, and the list is complete before
    // the first link is written. Goods linked in the meantime are no longer among them and keep
    // their links.
    for (const { row, relations } of suggestions(call, key)) {
      if (isFound(row)) replace(row.partnerStyleId, relations);
    }
    return {};
  }),
];
