import { KWImage } from '@client/ui/image/KWImage';
import { Suspense } from 'react';
import { View } from 'react-native';
import { useCommonParams } from '../provider/commonParams';
import type { HostImageProps } from '../provider/providerValue';

/**
 * An image by file id or URL. The host's image view renders it and opens the image browser; without one, only a
 * given URL is shown.
 */
export function ImageView(props: HostImageProps) {
  const HostImageView = useCommonParams().ImageView;
  const { urls, imageInfoArr, index = 0, style } = props;
  if (!HostImageView) return <KWImage source={urls?.[index] ?? imageInfoArr?.[index]?.url} style={style} />;
  return (
    <Suspense fallback={<View style={style} />}>
      <HostImageView {...props} />
    </Suspense>
  );
}
