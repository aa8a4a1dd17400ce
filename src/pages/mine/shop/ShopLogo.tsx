/*
 * Draws a shop's picture clipped to a circle, or an icon on the same tinted ground if no address
 * for a picture is found.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import type { Shop } from '@client/contract/shops';
import { KWImage } from '@client/ui/image/KWImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { StyleSheet, View } from 'react-native';
import { DocSvc } from '@/core/documents/DocSvc';
import { useTheme } from '@/theme/useTheme';

/** A shop's logo in a circle, or an icon for its type. */
export function ShopLogo({ shop, size }: { shop: Shop; size: number }) {
  const { colors } = useTheme();
  // The uploaded file comes first; `logoUrl` counts only if the document service gives no address.
  const uri = useGlobalData(DocSvc).docURLThumbFromFileIDs(shop.logofileid) || shop.logoUrl;
  // Half the side as radius makes the circle: a size of 40 gives a radius of 20, and an icon of 22
  // below.
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={[styles.logo, circle, { backgroundColor: colors.lightOrangeBackgColor }]}>
      {uri ? (
        <KWImage source={uri} style={circle} />
      ) : (
        <IconFont
          name={Number(shop.isWarehouse) === 1 ? 'warehouse' : 'shop'}
          size={0.55 * size}
          color={colors.navKeyInfoColor}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  logo: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
