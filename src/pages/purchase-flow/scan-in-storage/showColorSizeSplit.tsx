/*
 * Lets the user spread the quantity of one received line over own colours and sizes, and hands the
 * filled cells to the caller as lines for `splitLine`. The own colours and sizes are loaded first,
 * then the dialog reports each change, and only its confirmation builds the lines.
 */
import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { numberOf } from '@client/base/math/numberOf';
import { CustomerColorSizeChangeModal } from '@/billing/widgets/color-size-change/CustomerColorSizeChangeView';
import { cellKey, type Quantities } from '@/billing/widgets/color-size-change/numInput';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import type { ScanSku } from './ScanSpu';
import type { SplitLine } from './spuLines';

/** Asks for the own colours and sizes that take the place of a line. Their quantities add up to its own. */
export async function showColorSizeSplit(
  line: ScanSku,
  onConfirm: (lines: SplitLine[]) => void,
): Promise<void> {
  const dao = container.resolve(ColorSizeDao);
  const { value } = await runWithLoading(() =>
    Promise.all([dao.getColorItemsInUse(), dao.getSizeItemsInUse()]),
  );
  // Without the loaded lists there is nothing to choose from, so no dialog opens and `onConfirm`
  // is not called.
  if (!value) return;
  const [colors, sizes] = value;
  // A line that was split before opens with its earlier split. Cells are matched by the names of
  // colour and size, not by ids.
  const held = line.colorSizeDetails?.length ? line.colorSizeDetails : [line];
  const initialNums: Quantities = Object.fromEntries(
    held.map(({ color, size, num }) => [cellKey({ name: size }, { name: color }), num]),
  );
  let nums = initialNums;

  function confirm() {
    const lines = colors.flatMap((color) =>
      sizes.flatMap((size) => {
        const num = nums[cellKey(size, color)] ?? '';
        // Empty cells and those with 0 yield no line.
        if (!numberOf(num)) return [];
        return { colorName: color.name, colorId: color.sid, sizeName: size.name, sizeId: size.sid, num };
      }),
    );
    onConfirm(lines);
  }
  CustomerColorSizeChangeModal.show({
    colors,
    sizes,
    initialNums,
    limit: numberOf(line.num),
    onNumChanged: (changed) => {
      nums = changed;
    },
    onConfirm: confirm,
  });
}
