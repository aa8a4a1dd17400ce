import { sumField } from '@client/base/math/sumField';
import { groupBy } from '@client/base/util/groupBy';
import type { PickingLine } from '@client/contract/pickingBills';
import type { PickingTaskRow, PickingWaveRow } from '@client/contract/pickingTasks';
import type { LabelSection } from '@/core/print/openBillLabels';
import { PickingApi } from './PickingApi';

type Goods = Pick<
  PickingLine | PickingWaveRow,
  'styleid' | 'styleCode' | 'styleName' | 'fileid' | 'colorid' | 'color' | 'sizeid' | 'size' | 'planNum'
>;

/** The goods of a picking task, one entry per style, in the order of the style ids. */
export function labelsOf(rows: readonly Goods[]): LabelSection[] {
  return [...groupBy(rows, ({ styleid }) => String(styleid))]
    .sort(([a], [b]) => Number(a) - Number(b))
    .map(([styleId, goods]) => {
      const { styleCode, styleName, fileid: fileId } = goods[0]!;
      const data = goods.map(({ color, size, colorid, sizeid, planNum }) => ({
        colorName: color,
        sizeName: size,
        colorId: colorid,
        sizeId: sizeid,
        num: Number(planNum),
      }));
      const count = sumField(data, 'num');
      return { overData: { styleId, styleCode, styleName, fileId, count }, data };
    });
}

/** Loads what a task picks. With locations it can have several picking bills, otherwise it has one. */
export async function loadTaskGoods(
  { id, billIds }: PickingTaskRow,
  hasLocations: boolean,
): Promise<readonly Goods[]> {
  if (!hasLocations) return (await PickingApi.pickingBillDetail({ id: billIds })).data?.details ?? [];
  const { data } = await PickingApi.getPickingTaskDetail({ jsonParam: { onlyProgress: 0, waveId: id } });
  return data?.locats?.flatMap(({ details = [] }) => details) ?? [];
}
