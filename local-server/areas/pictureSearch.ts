/*
 * Finds the styles whose pictures look most like an uploaded photo. Both the photo and the
 * pictures of the styles pass through `fingerprint`, and `difference` of two fingerprints is the
 * distance that ranks them. Fingerprints of drawn samples stay in `drawn` for the life of the
 * process.
 */
import { pictureSearchOps } from '@client/contract/pictureSearch';
import { bookOf } from '../book/bookOf';
import { stockOf } from '../book/stock';
import { lineUrls } from '../core/addresses';
import { answer } from '../core/answer';
import { Refusal } from '../core/Refusal';
import type { ServiceState } from '../core/ServiceState';
import { sumRows } from '../core/sums';
import { difference, type Fingerprint, fingerprintOf } from '../documents/likeness';
import { drawPicture, pictureSubject } from '../documents/pictureIds';
import { colorCode } from '../seed/dictionaries';
import { styles } from '../seed/goods';

const MOST_RESULTS = 20;
const SAMPLE_HEIGHT = 32;

/** Fingerprints of the sample pictures, which are the same in every service. */
const drawn = new Map<string, Fingerprint | undefined>();

/**
 * An uploaded file wins over a sample, and its fingerprint is worked out anew each time: uploads
 * belong to one service, while `drawn` is shared by them all.
 */
function fingerprint(service: ServiceState, fileId: string): Fingerprint | undefined {
  const upload = service.files.get(fileId);
  if (upload) return fingerprintOf(upload.bytes);
  const subject = pictureSubject(fileId);
  // Keyed by subject, not by file id, so ids with the same subject share one drawing.
  if (!drawn.get(subject)) {
    const picture = drawPicture(fileId, colorCode, SAMPLE_HEIGHT);
    drawn.set(subject, picture && fingerprintOf(picture));
  }
  return drawn.get(subject);
}

export const pictureSearchAnswers = [
  answer(pictureSearchOps.search, ({ jsonParam: { fileId, invId, scenario } }, { service, set, origin }) => {
    const photo = fingerprint(service, fileId);
    if (!photo) throw new Refusal(['无法识别该图片', 'This file is not a picture.']);

    const ranked = set
      .table(styles)
      .all()
      .filter(({ delflag }) => scenario === 'goodsAdmin' || delflag === '0')
      .flatMap((style) => {
        // A style keeps its nearest picture alone, so it appears at most once. One without a
        // usable picture drops out here.
        const pictures = style.fileid.split(',').flatMap((pictureId) => {
          const print = fingerprint(service, pictureId);
          return print ? [{ style, pictureId, distance: difference(photo, print) }] : [];
        });
        return pictures.sort((a, b) => a.distance - b.distance).slice(0, 1);
      })
      .sort((a, b) => a.distance - b.distance);

    // Stock is summed after the cut, so for 20 styles at most.
    const rows = ranked
      .slice(0, MOST_RESULTS)
      .map(({ style: { id, code, name, colorids, sizeids }, pictureId }) => ({
        id,
        code,
        name,
        colorids,
        sizeids,
        imgUrl: `${lineUrls(origin)[0]}/readFile.do?fileid=${pictureId}&thumbFlag=1&thumbType=h240`,
        invnum: sumRows(stockOf(bookOf(set), { styleId: id, shopId: invId?.toString() }), 'num'),
      }));
    return { data: { rows } };
  }),
];
