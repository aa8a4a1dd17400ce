import { StatusBarLight } from '@/components/status-bar/FocusAwareStatusBar';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { ImageBrowser } from './ImageBrowser';

/** The image browser as a page above the main stack. */
export function ImageBrowserScreen({ navigation, route }: ScreenProps<'ImageBrowser'>) {
  return (
    <>
      <StatusBarLight translucent backgroundColor="transparent" />
      <ImageBrowser {...route.params} onBack={navigation.goBack} />
    </>
  );
}
