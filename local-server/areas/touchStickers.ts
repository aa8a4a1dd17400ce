/*
 * Binds touch stickers to shops and serves the page that such a sticker opens. Bindings live in
 * the service state, not in the data of one company, so a code taken by one company is refused to
 * the next. The answers and the page share one lookup from code to binding, which falls back to a
 * sample for some codes. The page works from the code alone, while binding also needs a right and
 * a free shop.
 */
import { OWN_STICKERS, scanOps } from '@client/contract/scan';
import { touchStickerOps } from '@client/contract/touchStickers';
import type { FastifyInstance } from 'fastify';
import type { AccountSet } from '../core/AccountSet';
import { answer } from '../core/answer';
import { escapeHtml, htmlPage } from '../core/html';
import { nameOf } from '../core/names';
import { Refusal } from '../core/Refusal';
import { requireRight } from '../core/rights';
import type { ServiceState, StickerBinding } from '../core/ServiceState';
import { shops } from '../seed/organisation';

/** The shop that the sample stickers with an even number are bound to. */
const SAMPLE: StickerBinding = { epid: '7001', shopId: '2' };

/** Codes that start with "X" are the stickers of another maker. */
const isOwn = (code: string) => !code.startsWith('X');

/**
 * A stored binding wins over the sample. Without one, A10 yields the sample because it ends with
 * an even digit, and A11 yields undefined, which means unbound.
 */
const bindingOf = ({ stickers }: ServiceState, code: string): StickerBinding | undefined =>
  stickers.get(code) ?? (/[02468]$/.test(code) ? SAMPLE : undefined);

/**
 * Decides which shops can still get a sticker. The sample counts as bound though it need not be in
 * the map. Bindings of other companies are dropped first, since the shop ids are then compared
 * without the company.
 */
function shopsWithoutSticker(service: ServiceState, set: AccountSet) {
  const bound = [SAMPLE, ...service.stickers.values()].filter(({ epid }) => epid === set.profile.epid);
  return set
    .table(shops)
    .all()
    .filter(({ id }) => !bound.some(({ shopId }) => shopId === id));
}

/**
 * Reads the shop from the company in the binding, because the page has no account set of a caller
 * to look in.
 */
const shopNameOf = (service: ServiceState, { epid, shopId }: StickerBinding) =>
  nameOf(service.accountSet(epid), shops, shopId);

export const touchStickerAnswers = [
  answer(scanOps.touchSticker, ({ code }, { service }) => ({
    data: { ownerType: isOwn(code) ? OWN_STICKERS : 'other', flag: bindingOf(service, code) ? 1 : 0 },
  })),
  answer(touchStickerOps.unboundShops, (_, { service, set }) => ({
    data: { rows: shopsWithoutSticker(service, set).map(({ id, name }) => ({ id, name })) },
  })),
  answer(touchStickerOps.bind, ({ code, shopId = '' }, call) => {
    requireRight(call);
    const { service, set } = call;
    const { epid } = set.profile;
    if (!isOwn(code)) throw new Refusal(['这不是本产品的碰碰贴', 'This sticker belongs to another product.']);
    const binding = bindingOf(service, code);
    // The response to the first attempt may have been lost.
    if (binding?.epid === epid && binding.shopId === shopId) return {};
    if (binding) throw new Refusal(['该碰碰贴已被绑定', 'This sticker has already been bound.']);
    if (!shopsWithoutSticker(service, set).some(({ id }) => id === shopId))
      throw new Refusal(['请选择还没有碰碰贴的门店', 'Choose a shop that has no sticker yet.']);
    // Reached only for a code without a binding, so no entry is overwritten.
    service.stickers.set(code, { epid, shopId });
    return {};
  }),
  answer(touchStickerOps.details, ({ code }, { service, set, origin }) => {
    const binding = bindingOf(service, code);
    // An unbound code has no company to compare and is refused here too, so the binding exists
    // below.
    if (binding?.epid !== set.profile.epid)
      throw new Refusal(['该碰碰贴未绑定到本公司的门店', 'This sticker is not bound to one of your shops.']);
    const link = `${origin}/amktweb/qvtag/#/link?code=${encodeURIComponent(code)}`;
    return { data: { code, name: code, shopName: shopNameOf(service, binding), subTitle: '', link } };
  }),
];

/** The page that a touch sticker opens. Its code is in the fragment, which the server does not receive. */
export function registerStickerPage(app: FastifyInstance, service: ServiceState) {
  // For #/link?code=A10 the part after the question mark is code=A10, which the script moves into
  // the query, where the server can read it. Using replace keeps this step out of the browser's
  // history, so going back does not return to it.
  const redirect = `<script>
  const code = new URLSearchParams(location.hash.split('?')[1]).get('code') ?? '';
  location.replace('/amktweb/qvtag/link?code=' + encodeURIComponent(code));
</script>`;
  app.get('/amktweb/qvtag/', async (_, reply) => reply.type('text/html').send(htmlPage('', redirect)));
  app.get('/amktweb/qvtag/link', async (request, reply) => {
    const { code = '' } = request.query as { code?: string };
    const binding = bindingOf(service, code);
    const title = binding ? shopNameOf(service, binding) : 'Unknown sticker 未绑定的碰碰贴';
    return reply
      .type('text/html')
      .send(htmlPage(title, `<h1>${escapeHtml(title)}</h1><p>${escapeHtml(code)}</p>`));
  });
}
