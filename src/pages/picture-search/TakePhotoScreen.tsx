/*
 * Shows a camera view with a back button and hands its pictures to the opener's `onGetPic`. A
 * finished photo closes the page by itself; the back button closes it without calling the opener.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { cameraColors } from '@client/vek-component/camera/cameraColors';
import { TakePhotoView } from '@client/vek-component/camera/TakePhotoView';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { Page } from '@client/vek-component/layout/Page';
import { Pressable, StyleSheet } from 'react-native';
import type { ScreenProps } from '@/core/navigation/Navigation';

/** Takes one photo, uploads it and returns it to its opener. */
export function TakePhotoScreen({ navigation, route }: ScreenProps<'TakePhoto'>) {
  const { t } = useTranslation();
  // The inset is added to the button's margin: with an inset of 44 the button starts 64 down, as
  // `marginTop` overrides the `margin` of its style.
  const { top } = useInsets();
  return (
    <Page
      pageMode="mix"
      statusBarProps={{ barStyle: 'light-content', backgroudColor: cameraColors.background }}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('back')}
        hitSlop={20}
        style={[styles.back, { marginTop: top + 20 }]}
        onPress={() => navigation.goBack()}
      >
        <IconFont name="fanhui" size={24} color={cameraColors.text} />
      </Pressable>
      <TakePhotoView
        hideAlbumn
        submitDoc
        maxWidth={1080}
        maxHeight={1920}
        maxSize={3.5}
        onGetPic={(images) => {
          // Without params or without `onGetPic` the pictures are dropped, and the page still
          // closes.
          route.params?.onGetPic?.(images);
          navigation.goBack();
        }}
      />
    </Page>
  );
}

const styles = StyleSheet.create({ back: { alignSelf: 'flex-start', margin: 20 } });
