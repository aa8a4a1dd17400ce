import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { Pressable, StyleSheet, View } from 'react-native';

/** The delete button in the top right corner of a picture tile. */
export function RemovePictureButton({ onPress, testID }: { onPress(): void; testID?: string }) {
  const { t } = useTranslation();
  return (
    <Pressable role="button" aria-label={t('delete')} style={styles.remove} onPress={onPress} testID={testID}>
      <View style={styles.cross}>
        <IconFont name="close" size={14} color="#ffffff" />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // A finger-sized touch target that leaves the middle of a small tile free; only its corner is visible.
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 44,
    height: 44,
    maxWidth: '45%',
    maxHeight: '45%',
    alignItems: 'flex-end',
  },
  cross: {
    margin: 3,
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.55)',
  },
});
