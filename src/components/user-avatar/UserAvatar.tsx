import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { fontScaleUtil } from '@client/vek-component/text/fontScaleUtil';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Image, type ImageStyle, Pressable, type StyleProp, StyleSheet, View } from 'react-native';
import { DocSvc } from '@/core/documents/DocSvc';
import { UserStore } from '@/core/session/UserStore';
import { useTheme } from '@/theme/useTheme';

interface UserAvatarProps {
  /** Applied to both the button and the image. */
  style?: StyleProp<ImageStyle>;
  onClick?(): void;
}

const { withSettingsFont } = fontScaleUtil;

/** The logo of the user's shop. A button if `onClick` is set. */
export const UserAvatar = observer(function UserAvatar({ style, onClick }: UserAvatarProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { user } = useGlobalData(UserStore);
  const docSvc = useGlobalData(DocSvc);
  const [failed, setFailed] = useState<string>();

  const { logofileid, logofileidSigned } = user?.shopDetailsMessage ?? {};
  const uri = logofileidSigned || docSvc.docURLThumbFromFileIDs(logofileid);
  const size = withSettingsFont(27);
  const shape = { width: size, height: size, borderRadius: withSettingsFont(13.5) };

  return (
    <Pressable
      testID="home_avatar_btn"
      accessible={onClick !== undefined}
      accessibilityRole="button"
      accessibilityLabel={t('_mine.title')}
      disabled={!onClick}
      hitSlop={{ top: 10, bottom: 10, left: 20, right: 20 }}
      style={style}
      onPress={onClick}
    >
      {uri && uri !== failed ? (
        <Image source={{ uri }} style={[shape, style]} onError={() => setFailed(uri)} />
      ) : (
        <View style={[shape, styles.placeholder, { backgroundColor: colors.lightOrangeBackgColor }, style]}>
          <IconFont
            name="shop"
            size={0.6 * Number(StyleSheet.flatten(style)?.width ?? size)}
            color={colors.navKeyInfoColor}
          />
        </View>
      )}
    </Pressable>
  );
});

const styles = StyleSheet.create({ placeholder: { alignItems: 'center', justifyContent: 'center' } });
