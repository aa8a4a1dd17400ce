/*
 * Captions the current image with its style's code and name and its colour's name. The colour is
 * found by matching the image's index with `urlIndex`, then its name is loaded from the database
 * by `colorId`. Code and name therefore show at once, and the colour follows when the query
 * answers.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { PhotoCaption } from '@client/vek-component/photo-browser/PhotoCaption';
import { useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { withFixFontSize } from '@/theme/deviceSize';
import type { SpuCaption } from './media';

interface SpuInfoProps {
  spuInfo?: SpuCaption;
  /** Index of the current image. */
  activeIndex: number;
  spuNameContainerStyle?: StyleProp<ViewStyle>;
}

/** Style and colour of the current image. */
export function SpuInfo({ spuInfo, activeIndex, spuNameContainerStyle }: SpuInfoProps) {
  return (
    <PhotoCaption
      code={spuInfo?.spuCode}
      name={spuInfo?.spuName}
      colorName={useColorName(spuInfo?.colorDocs, activeIndex)}
      fontSize={withFixFontSize(14)}
      containerStyle={spuNameContainerStyle}
    />
  );
}

function useColorName(colorDocs: SpuCaption['colorDocs'], activeIndex: number): string | undefined {
  const dao = useGlobalData(ColorSizeDao);
  const [name, setName] = useState<string>();
  useEffect(() => {
    // Clears the previous image's colour first, so it isn't shown while the next one loads or when
    // the new image has none.
    setName(undefined);
    const doc = colorDocs?.find(({ urlIndex }) => urlIndex === activeIndex);
    kwlog(`activeColorDoc:${JSON.stringify(doc)}`);
    if (!doc) return;
    let isCurrent = true;
    dao.getColorItem(String(doc.colorId)).then(
      (color) => {
        kwlog(`load activeColorDoc:${JSON.stringify(color)}`);
        if (isCurrent) setName(color?.name);
      },
      (error) => kwlog(`获取颜色信息失败${error}`),
    );
    // After a quick turn, a late answer for the earlier image must not replace the current name.
    return () => {
      isCurrent = false;
    };
  }, [dao, colorDocs, activeIndex]);
  return name;
}
