import type { RouteSamples } from './RouteSample';

export const touchStickerSamples: RouteSamples = {
  TouchStickerBind: { params: { code: 'S1' } },
  TouchStickerDetails: { params: { code: 'S2' } },
  TouchStickerShare: { params: { code: 'S2' } },
  // No server operation has the figures yet.
  TouchStickerStat: { startsEmpty: true, params: { code: 'S2' } },
};
