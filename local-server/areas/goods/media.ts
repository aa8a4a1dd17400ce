import { type ColorDoc, goodsOps } from '@client/contract/goods';
import { answer } from '../../core/answer';
import { requireRight } from '../../core/rights';
import { AIGC_PAGE_PATH } from '../../documents/aigcPage';
import { videoSignOf } from '../../documents/registerDocuments';
import { type Style, styles } from '../../seed/goods';

/** The style's `extendJson` with these colour links in place of its own. */
export function withColorDocs({ extendJson }: Partial<Style>, links: readonly ColorDoc[]): string {
  const colorDocs = Object.fromEntries(
    links.map(({ colorId, docId }) => [colorId, { docId: String(docId) }]),
  );
  return JSON.stringify({ ...JSON.parse(extendJson || '{}'), colorDocs });
}

export const mediaAnswers = [
  answer(goodsOps.videoSign, (_, { session }) => ({ sign: videoSignOf(session.id) })),

  answer(goodsOps.aigcPicker, (_, { set, origin }) => ({
    data:
      set.param('sc_aigc_library') === '1'
        ? { url: `${origin}${AIGC_PAGE_PATH}?epid=${set.profile.epid}` }
        : {},
  })),

  // No right of its own: it completes the save of a user who may only add styles, or only edit them.
  answer(goodsOps.updateMedia, ({ pk, fileid, colorDocs }, call) => {
    requireRight(call);
    const table = call.set.table(styles);
    const links: ColorDoc[] = typeof colorDocs === 'string' ? JSON.parse(colorDocs) : colorDocs;
    table.change(pk, { fileid, extendJson: withColorDocs(table.get(pk), links) });
    return {};
  }),
];
