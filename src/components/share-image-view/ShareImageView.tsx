/*
 * Previews images in a horizontal strip above two buttons, one to save them all and one to share
 * them all. Both buttons take the same path: the URIs become medias, which go to `exportPictures`
 * with the choice of the button.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { KWImage } from '@client/ui/image/KWImage';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { exportPictures } from '@/components/image-view/exportPictures';
import { ExportChoice, mediasOf } from '@/components/image-view/media';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface ShareImageViewProps {
  /**
   * The URI is also the React key of the preview, so it must be unique within the list.
   */
  images: readonly { uri: string }[];
}

/** Sheet content for sharing images: a preview and the share actions. Fills its parent. */
export function ShareImageView({ images }: ShareImageViewProps) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  // Returns a handler instead of exporting at once, so the medias are only built when a button is
  // pressed. Both buttons cover the whole list, whichever picture is scrolled into view.
  const hand = (choice: ExportChoice) => () => exportPictures(mediasOf(images.map(({ uri }) => uri)), choice);
  return (
    <View style={[sheetColumn, styles.view]}>
      <ScrollView horizontal contentContainerStyle={styles.pictures}>
        {images.map(({ uri }) => (
          <KWImage key={uri} source={uri} contentFit="contain" style={styles.picture} />
        ))}
      </ScrollView>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: t('saveImage'), onPress: hand(ExportChoice.saveAll) },
          { kind: 'main', text: t('share'), onPress: hand(ExportChoice.shareAll) },
        ]}
      />
    </View>
  );
}

/**
 * `flexGrow` lets a few pictures sit in the centre while a longer strip still scrolls. Each
 * picture is a square as high as the strip, and "contain" fits the image inside it uncropped.
 */
const getStyles = ({ space }: Theme) =>
  StyleSheet.create({
    view: { flex: 1 },
    pictures: { flexGrow: 1, justifyContent: 'center', gap: 8, padding: space.hSpacingMd },
    picture: { height: '100%', aspectRatio: 1 },
    buttons: { paddingHorizontal: space.hSpacingMd, paddingBottom: space.hSpacingMd },
  });
