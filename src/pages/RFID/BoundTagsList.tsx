/*
 * Draws the goods of bound tags as a scrolling list, each row with the code and name, the colour
 * and size, and the number of bound tags. It holds no state: the caller passes the rows, and an
 * empty list shows the no-data view.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { BoundTags } from '@client/contract/rfid';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { FlatList, View } from 'react-native';
import { joinSkuKey } from '@/billing/lines/billLine';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { useStyles } from '@/theme/withPropsStyles';

/** The goods that read tags are bound to. */
export function BoundTagsList({ dataList }: { dataList: readonly BoundTags[] }) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  // The key joins style, colour and size, so the list expects at most one entry for each such
  // combination; a repeated one would give React duplicate keys.
  return (
    <FlatList
      style={styles.page}
      data={dataList}
      keyExtractor={({ styleId, colorId, sizeId }) => joinSkuKey(styleId, colorId, sizeId)}
      ListEmptyComponent={<EmptyView emptyViewType="NODATA" />}
      renderItem={({ item }) => (
        <View style={styles.row}>
          <View style={styles.fill}>
            <EText numberOfLines={1} style={styles.name}>
              {joinTexts([item.code, item.name], '  ')}
            </EText>
            <EText style={styles.fact}>{joinTexts([item.colorName, item.sizeName], '  ')}</EText>
          </View>
          <EText style={styles.text}>{punctuate`${t('num')}：${item.bindCount}`}</EText>
        </View>
      )}
    />
  );
}
