import { IconFont } from '@client/vek-component/icon/IconFont';
import { useTouchStickerThemedStyle } from '../../contract/useTouchSticker';
import { FuncItemCell, type FuncItemCellProps } from './FuncItemCell';

/** A function that the sticker has. The list that renders it starts a drag on a long press. */
export function DragFuncItemCell(props: Omit<FuncItemCellProps, 'hasAdd' | 'children'>) {
  const { sort } = useTouchStickerThemedStyle();
  return (
    <FuncItemCell {...props} hasAdd>
      <IconFont name="drag" size={20} color={sort.handle.color} />
    </FuncItemCell>
  );
}
