/*
 * Edits the shop's name, address and category in one card. Each row reports a full copy of the
 * details with its own field replaced, and the caller passes the result back to show it.
 */
import { View } from 'react-native';
import type { ShopInfo } from '../contract/records';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { EditableView } from '../controls/EditableView';
import { SizeBox } from '../controls/SizeBox';

interface ShopInfoViewProps {
  shopInfo: ShopInfo;
  onValueChange?(shopInfo: ShopInfo): void;
}

export function ShopInfoView({ shopInfo, onValueChange }: ShopInfoViewProps) {
  const styles = useTouchStickerThemedStyle().edit;
  const { edit } = useTouchStickerConstant();
  // The field name selects the label, the value and the key to replace, so the texts need an entry
  // under the same name. The divider comes first, which also separates the heading from the first
  // row.
  const row = (field: keyof ShopInfo) => (
    <>
      <SizeBox style={styles.line} />
      <EditableView
        required
        title={edit[field]}
        value={shopInfo[field]}
        onValueChange={(text) => onValueChange?.({ ...shopInfo, [field]: text })}
      />
    </>
  );
  return (
    <View style={styles.card}>
      <EditableView editable={false} title={edit.shopInfo} titleStyle={styles.heading} />
      {row('shopName')}
      {row('shopAddr')}
      {row('shopCategory')}
    </View>
  );
}
