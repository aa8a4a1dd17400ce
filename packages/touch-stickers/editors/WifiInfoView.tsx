/*
 * Edits a network name and password in one card without keeping state. Each row reports a copy of
 * the whole record with its own field replaced, and the caller passes that back.
 */
import { View } from 'react-native';
import type { WifiInfo } from '../contract/records';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { EditableView } from '../controls/EditableView';
import { SizeBox } from '../controls/SizeBox';

interface WifiInfoViewProps {
  /**
   * Must be present, even for a new function. FuncEditor passes two empty texts when nothing is
   * stored yet.
   */
  wifiInfo: WifiInfo;
  onValueChange?(wifiInfo: WifiInfo): void;
}

export function WifiInfoView({ wifiInfo, onValueChange }: WifiInfoViewProps) {
  const styles = useTouchStickerThemedStyle().edit;
  const { edit } = useTouchStickerConstant();
  return (
    <View style={styles.card}>
      <EditableView
        title={edit.wifiName}
        value={wifiInfo.wifiName}
        onValueChange={(wifiName) => onValueChange?.({ ...wifiInfo, wifiName })}
      />
      <SizeBox style={styles.line} />
      <EditableView
        title={edit.wifiPassword}
        value={wifiInfo.wifiPassword}
        onValueChange={(wifiPassword) => onValueChange?.({ ...wifiInfo, wifiPassword })}
      />
    </View>
  );
}
