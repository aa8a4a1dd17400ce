import { useTranslation } from '@client/base/i18n/localization';
import type { StyleToReceive } from '@client/contract/mergedReceipts';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { MultiStockInStore } from './MultiStockInStore';
import { ProviderMark } from './ProviderMark';

interface StyleToReceiveHeadProps {
  store: MultiStockInStore;
  style: StyleToReceive;
  /** Limits the list to the style's provider, or shows all again. */
  onFilterProvider(): void;
}

/** A style with its provider, and the quantity that is still to come. */
export const StyleToReceiveHead = observer(function StyleToReceiveHead({
  store,
  style,
  onFilterProvider,
}: StyleToReceiveHeadProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { styleCode, styleName, num, restNum, dwId, dwName, dwStyleNum } = style;
  const ordered =
    store.haveGoodsPurchaseConditionAuth && num !== undefined
      ? [t('labelValue', { label: t('purchaseOrdered'), value: num })]
      : [];
  return (
    <View>
      <View style={styles.line}>
        <View style={styles.style}>
          <StyleHead
            picture={{ docIDs: style.fileid, isFetch: true }}
            code={styleCode}
            name={styleName}
            facts={ordered}
          />
        </View>
        <EText style={styles.owed}>{restNum}</EText>
      </View>
      <View style={styles.line}>
        <EText numberOfLines={1} style={styles.provider}>
          {store.params.isSensitiveProvide() ? dwName : ''}
        </EText>
        <ProviderMark selected={store.dwId === dwId} num={dwStyleNum} onClick={onFilterProvider} />
      </View>
    </View>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    style: { flex: 1 },
    owed: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.dangerColor,
    },
    provider: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
