import { useGlobalData } from '@client/base/container/storeContainer';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import type { StyleColor } from './mediaList';

/** One entry per id. A colour that the local dictionary lacks, or has not loaded yet, is named from `colorNames`. */
export function useStyleColors(colorIds = '', colorNames = ''): StyleColor[] {
  const dao = useGlobalData(ColorSizeDao);
  const sids = splitIds(colorIds);
  const { value: known } = useLoaded(() => dao.getColorItemsWithSids(sids), colorIds);
  const names = colorNames.split(',');
  return sids.map((sid, at) => ({
    sid,
    name: known?.find((color) => String(color.sid) === sid)?.name ?? (names[at] || sid),
  }));
}
