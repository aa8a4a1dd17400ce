import type { LayerHandle } from '@client/base/dialogs/layers';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWImage, type KWImageProps } from '@client/ui/image/KWImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface ImageModalProps {
  imageUrl?: KWImageProps['source'];
  /** Drawn in place of an image. */
  children?: ReactNode;
  /** The modal stays open. */
  onClick?(): void;
}

/** Shows an image, such as an advert, in the middle of the dimmed screen. */
export function showImageModal(props: ImageModalProps): LayerHandle {
  return modalPortal.show(<ImageModal {...props} />, {
    animation: false,
    containerStyle: { backgroundColor: 'rgba(0,0,0,0.3)' },
  });
}

export const dismiss = (): Promise<void> => modalPortal.hide();

function ImageModal({ imageUrl, children, onClick }: ImageModalProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const window = useWindowDimensions();
  const size = { width: Math.min(350, window.width - 80), height: Math.min(400, 0.8 * window.height) };
  return (
    <View pointerEvents="box-none" style={styles.column}>
      <Pressable
        testID="modal_image"
        style={[styles.box, children ? { width: size.width } : size]}
        onPress={() => onClick?.()}
      >
        {children ??
          (imageUrl ? (
            <KWImage source={imageUrl} contentFit="contain" style={size} />
          ) : (
            <IconFont name="picture" size={80} color={colors.tertiaryInfoColor} testID="image_placeholder" />
          ))}
      </Pressable>
      <Pressable role="button" aria-label={t('close')} hitSlop={8} style={styles.column} onPress={dismiss}>
        <View style={styles.line} />
        <View style={styles.ring}>
          <IconFont name="close" size={20} color={colors.primaryBackgroundColor} />
        </View>
      </Pressable>
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    column: { alignItems: 'center' },
    box: {
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderRadius: 16,
      backgroundColor: colors.primaryBackgroundColor,
    },
    line: { width: 1, height: 15, backgroundColor: colors.primaryBackgroundColor },
    ring: { padding: 4, borderWidth: 1, borderRadius: 15, borderColor: colors.primaryBackgroundColor },
  });
