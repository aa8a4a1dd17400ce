import { useGlobalData } from '@client/base/container/storeContainer';
import { KWImage, type KWImageProps } from '@client/ui/image/KWImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { NavigationContext } from '@react-navigation/native';
import { memo, useCallback, useContext, useEffect, useState } from 'react';
import { type ImageStyle, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DocSvc } from '@/core/documents/DocSvc';
import { logImageError } from '@/core/documents/logImageError';
import { canOpenImageBrowser } from '@/core/navigation/masterDetailNav';
import { useTheme } from '@/theme/useTheme';
import { exportPictures } from './exportPictures';
import { showImageBrower } from './showImageBrower';
import { showImageBrowerModal } from './showImageBrowerModal';

export interface ImageViewProps extends Omit<KWImageProps, 'source' | 'style' | 'placeholder'> {
  /** File ids joined by ",". */
  docIDs?: string;
  /** The image to show, which is also the first one in the image browser. */
  index?: number;
  urls?: readonly string[];
  /** A single URL. */
  source?: { uri?: string };
  /** The large images for the image browser. */
  urlsBig?: readonly string[];
  /** The signed URL of the image, or a list that starts with it. */
  docUrls?: string | readonly string[];
  /** Signed URLs of `docIDs` that the caller already has. */
  imageInfoArr?: readonly { url?: string }[];
  /** Fetches a signed URL from the document server. */
  isFetch?: boolean;
  /** A press does nothing. */
  disabled?: boolean;
  /** "modal" opens the image browser as a modal, which also works outside a screen. */
  mode?: 'modal';
  /** Shown if there is no image. */
  placeholder?: KWImageProps['source'];
  style?: StyleProp<ImageStyle>;
}

const Picture = memo(KWImage);

/**
 * An image of goods or documents. A press opens all of them in the image browser. Not rendered again when only other
 * parts of a row change.
 */
export const ImageView = memo(function ImageView(props: ImageViewProps) {
  return <ImageViewWithoutNavgation {...props} navigation={useContext(NavigationContext)} />;
});

/** `ImageView` for callers that are outside a screen or pass their own navigation. */
export function ImageViewWithoutNavgation({
  docIDs,
  index = 0,
  urls,
  source,
  urlsBig,
  docUrls,
  imageInfoArr,
  isFetch = false,
  disabled = false,
  mode,
  placeholder,
  style,
  navigation,
  ...rest
}: ImageViewProps & { navigation?: object }) {
  const docSvc = useGlobalData(DocSvc);
  const id = docIDs?.split(',')[index];
  const docUrl = typeof docUrls === 'string' ? docUrls : docUrls?.[0];
  const signed = useSignedAddress(isFetch && !docUrl ? id : undefined);
  const given = docUrl || urls?.[index] || imageInfoArr?.[index]?.url || source?.uri;
  const uri = given || (isFetch ? signed : docSvc.docURLM(id));
  const [failed, setFailed] = useState<string>();
  const onError = useCallback(
    (event: { error: string }) => {
      if (uri) logImageError(uri, event);
      setFailed(uri);
    },
    [uri],
  );

  function open() {
    const single = docUrl || source?.uri;
    const pictures = [urlsBig, docSvc.getBigImageURLsFromDocIDs(docIDs), urls, single ? [single] : []];
    const options = {
      urls: pictures.find((list) => list?.length),
      index,
      onClickExportBtn: exportPictures,
    };
    if (mode === 'modal') showImageBrowerModal(options);
    else showImageBrower(options);
  }

  const isOpening =
    !disabled && Boolean(uri) && canOpenImageBrowser({ mode, hasNavigation: Boolean(navigation) });
  const draw = (own: StyleProp<ImageStyle>) =>
    uri && uri !== failed ? (
      <Picture {...rest} source={uri} style={own} onError={onError} />
    ) : (
      <Placeholder source={placeholder} style={own} size={sideOf(style) / 2} />
    );
  if (!isOpening) return draw(style);
  // The button takes the image's layout, so that positioning the image also positions the touch area.
  return (
    <Pressable accessibilityRole="imagebutton" style={[style as ViewStyle, styles.button]} onPress={open}>
      {draw(StyleSheet.absoluteFill)}
    </Pressable>
  );
}

function useSignedAddress(id: string | undefined): string | undefined {
  const docSvc = useGlobalData(DocSvc);
  const [signed, setSigned] = useState<{ id: string; url?: string }>();
  useEffect(() => {
    if (!id) return;
    let isCurrent = true;
    docSvc.batchGetThumbImageUrls(id).then(([answer]) => {
      if (isCurrent) setSigned({ id, url: answer?.url });
    });
    return () => {
      isCurrent = false;
    };
  }, [docSvc, id]);
  return signed?.id === id ? signed?.url : undefined;
}

/** The shorter side in `style`, or 120 if it has no size. */
function sideOf(style: StyleProp<ImageStyle>): number {
  const { width, height } = StyleSheet.flatten(style) ?? {};
  return Math.min(...[width, height].filter((length) => typeof length === 'number'), 120);
}

interface PlaceholderProps extends Pick<ImageViewProps, 'style'>, Pick<KWImageProps, 'source'> {
  /** Size of the placeholder drawing. */
  size: number;
}

function Placeholder({ source, style, size }: PlaceholderProps) {
  const { colors } = useTheme();
  if (source) return <KWImage source={source} style={style} />;
  return (
    <View style={[styles.placeholder, { backgroundColor: colors.grayColor }, style]}>
      <IconFont name="goods" size={size} color={colors.arrowBackgroundColor} />
    </View>
  );
}

const styles = StyleSheet.create({
  button: { overflow: 'hidden' },
  placeholder: { alignItems: 'center', justifyContent: 'center' },
});
