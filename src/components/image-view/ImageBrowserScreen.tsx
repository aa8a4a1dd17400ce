import { useNavigation, useRoute } from '@react-navigation/native';
import { StatusBarLight } from '@/components/status-bar/FocusAwareStatusBar';
import { ImageBrowser } from './ImageBrowser';
import type { ImageBrowserParams } from './media';

/** The picture browser as a page above the main stack. */
export function ImageBrowserScreen() {
  const navigation = useNavigation();
  const params = useRoute().params as ImageBrowserParams;
  return (
    <>
      <StatusBarLight translucent backgroundColor="transparent" />
      <ImageBrowser {...params} onBack={navigation.goBack} />
    </>
  );
}
