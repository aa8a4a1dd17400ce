/*
 * Shows a function as a tile whose icon follows from its kind, and hands the whole function to
 * toEdit on a press. Without toEdit the tile looks the same and a press does nothing.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import type { StickerFunc } from '../../contract/records';
import { useTouchStickerThemedStyle } from '../../contract/useTouchSticker';
import { ThrottleButton } from '../../controls/ThrottleButton';
import { ActionTypeIcon } from '../../stores/ActionType';

/** A function on the sticker's page. */
export function FuncItemCell({ func, toEdit }: { func: StickerFunc; toEdit?(func: StickerFunc): void }) {
  // The icon gets its colour from tileIcon, apart from the two texts, so a host can change it
  // alone.
  const styles = useTouchStickerThemedStyle().details;
  return (
    <ThrottleButton style={styles.tile} onPress={() => toEdit?.(func)}>
      <IconFont name={ActionTypeIcon[func.type]} size={32} color={styles.tileIcon.color} />
      <EText numberOfLines={2} style={styles.tileTitle}>
        {func.title}
      </EText>
      <EText numberOfLines={2} style={styles.tileSubTitle}>
        {func.subTitle}
      </EText>
    </ThrottleButton>
  );
}
