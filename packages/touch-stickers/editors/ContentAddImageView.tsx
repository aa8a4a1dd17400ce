/*
 * Shows the chosen pictures as thumbnails, each with a delete button, followed by a button that
 * opens the album. The list belongs to the caller: adding and deleting both build a new array and
 * report it, and the thumbnails change once the caller passes that array back.
 */
import { openAlbum } from '@client/vek-component/camera/openAlbum';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import type { AiImage } from '../contract/records';
import {
  useTouchSticker,
  useTouchStickerConstant,
  useTouchStickerThemedStyle,
} from '../contract/useTouchSticker';
import { ThrottleButton } from '../controls/ThrottleButton';

interface ContentAddImageViewProps {
  /**
   * The docId is both the React key and what deletion filters by, so it must be unique in the
   * list. Two pictures with the same docId would be deleted together.
   */
  aiImages: readonly AiImage[];
  onDocIdsChange(images: AiImage[]): void;
}

/** The pictures for generated content. New ones are uploaded at once. */
export function ContentAddImageView({ aiImages, onDocIdsChange }: ContentAddImageViewProps) {
  const styles = useTouchStickerThemedStyle().edit;
  const { common, edit } = useTouchStickerConstant();
  // The image component is taken from the package's context instead of being imported here.
  const { ImageClz } = useTouchSticker().other;

  // Ids arrive as one comma-separated string, paths as a single value or an array, which flat()
  // turns into an array either way. They are paired by position: fileIds 'a,b' with paths ['p',
  // 'q'] give a with p and b with q. An id without a path keeps an empty url, and a falsy result
  // from the album changes nothing.
  async function add() {
    const chosen = await openAlbum({ isMultiple: true });
    if (!chosen) return;
    const paths = [chosen.path].flat();
    const added = chosen.fileIds.split(',').map((docId, index) => ({ docId, url: paths[index] ?? '' }));
    onDocIdsChange([...aiImages, ...added]);
  }

  return (
    <View>
      <EText style={[styles.heading, styles.topicHead]}>{edit.pictures}</EText>
      <View style={styles.pictures}>
        {aiImages.map(({ docId, url }, index) => (
          <View key={docId}>
            <ImageClz source={{ uri: url }} style={styles.picture} />
            <Pressable
              role="button"
              aria-label={`${common.deleteBtnTitle} ${index + 1}`}
              hitSlop={8}
              style={styles.removePicture}
              onPress={() => onDocIdsChange(aiImages.filter((one) => one.docId !== docId))}
            >
              <IconFont name="close" size={14} color={styles.removePictureIcon.color} />
            </Pressable>
          </View>
        ))}
        <ThrottleButton
          aria-label={`${common.addBtnTitle} ${edit.pictures}`}
          style={[styles.picture, styles.addPicture]}
          onPress={add}
        >
          <IconFont name="add" size={24} color={styles.text.color} />
        </ThrottleButton>
      </View>
    </View>
  );
}
