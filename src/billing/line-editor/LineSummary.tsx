import { container } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { Id } from '@client/contract/session';
import { EText } from '@client/vek-component/text/EText';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { skuNames } from '@/billing/lines/lineText';
import { ImageViewWithoutNavgation } from '@/components/image-view/ImageView';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { colorDocsOf } from '../goods/stylePictures';
import { type BillLine, idsOf } from '../lines/billLine';
import { unitFactor } from '../money/lineAmount';
import { getSkuInvNum } from './getSkuInvNum';

/** The position of the colour's picture among the style's pictures; 0 when it has none. */
async function colorPictureIndex(sku: BillLine): Promise<number> {
  const style = await container.resolve(GoodsDao).getGoodsWithID(sku.mat_propdres_styleid);
  const docId = colorDocsOf(style?.extendJson)[String(sku.mat_propdres_colorid)]?.docId;
  return Math.max(0, idsOf(sku.mat_propdres_style_fileid).indexOf(String(docId)));
}

/** The goods of the line being edited, with their stock. A failed request leaves the stock out. */
export function LineSummary({ sku, invid }: { sku: BillLine; invid?: Id }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [stock, setStock] = useState<number>();
  const [pictureIndex, setPictureIndex] = useState(0);
  useEffect(() => {
    const log = (error: unknown) => kwlog(`SkuEditView: ${error}`);
    getSkuInvNum(sku, invid).then(setStock, log);
    colorPictureIndex(sku).then(setPictureIndex, log);
  }, [sku, invid]);

  const factor = unitFactor(sku);
  const facts = [
    skuNames(sku),
    factor !== 1 && `${sku.show_conversionUnit ?? ''} × ${factor}`,
    stock && t('labelValue', { label: t('stock'), value: stock }),
  ];
  return (
    <View style={styles.summary}>
      <ImageViewWithoutNavgation
        mode="modal"
        docIDs={sku.mat_propdres_style_fileid}
        index={pictureIndex}
        style={styles.picture}
      />
      <View style={styles.texts}>
        <EText numberOfLines={2} style={styles.name}>
          {[sku.show_mat_propdres_styleid, sku.mat_propdres_style_name].filter(Boolean).join(' ')}
        </EText>
        <EText style={styles.facts}>{facts.filter(Boolean).join(' · ')}</EText>
      </View>
    </View>
  );
}

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    summary: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      padding: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    picture: { width: 56, height: 56, borderRadius: radius.radiusXs },
    texts: { flex: 1, gap: 4 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
