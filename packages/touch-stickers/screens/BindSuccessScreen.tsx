/*
 * Confirms a finished bind, shows the icons of the available functions and leads on to the
 * sticker's details. The code arrives as a page parameter and is passed on unchanged; nothing is
 * loaded here.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { GradientShapButton } from '../controls/GradientShapButton';
import { ActionTypeIcon } from '../stores/ActionType';
import { usePackageNavigation, usePageParams } from '../usePackageNavigation';
import { TouchStickerPage } from './TouchStickerPage';

/**
 * The Set drops repeated icons, which also serve as React keys below and so must be unique. The
 * twelve action types give eleven icons, since both DIANPING types use 'shop'. The list is built
 * once, as it depends on no props or state.
 */
const icons = [...new Set(Object.values(ActionTypeIcon))];

/** Shows what the new sticker can offer, where the host has no page of its own. */
export function BindSuccessScreen() {
  const { code } = usePageParams('TouchStickerBindSuccess');
  const styles = useTouchStickerThemedStyle().bindSuccess;
  const { bind } = useTouchStickerConstant();
  // The button uses replace, so going back from the details does not return to this confirmation.
  const navigation = usePackageNavigation();
  return (
    <TouchStickerPage title={bind.title}>
      <View style={styles.content}>
        <View style={styles.head}>
          <IconFont name="xuanzhong" size={28} color={styles.title.color} />
          <EText style={styles.title}>{bind.bindSuccessTitle}</EText>
        </View>
        <View style={styles.icons}>
          {icons.map((icon) => (
            <View key={icon} style={styles.icon}>
              <IconFont name={icon} size={28} color={styles.iconColor.color} />
            </View>
          ))}
        </View>
        <GradientShapButton
          title={bind.goSetting}
          style={styles.button}
          onPress={() => navigation.replace('TouchStickerDetails', { code })}
        />
      </View>
    </TouchStickerPage>
  );
}
