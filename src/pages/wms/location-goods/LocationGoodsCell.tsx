import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { NumberInput } from '@client/vek-component/number-input/NumberInput';
import { EText } from '@client/vek-component/text/EText';
import { memo, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { LocationGoodsStore } from './LocationGoodsStore';
import { getAuditingNum, getToPickNum, type LocationRow, skuKeyOf } from './locationRow';

interface LocationGoodsCellProps {
  info: LocationRow;
  store: LocationGoodsStore;
  /** The row's locations, below its facts. */
  children?: ReactNode;
}

/** The goods of one SKU, with a check mark and a quantity unless a saved bill is shown. */
export const LocationGoodsCell = memo(function LocationGoodsCell({
  info,
  store,
  children,
}: LocationGoodsCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { isReadOnly } = store;
  const isLocked = store.isLocked(info);
  const auditing = getAuditingNum(info);
  const picked = numberOf(info.pickedNum);
  const locked = getToPickNum(info);
  const name = joinTexts([info.styleCode, info.color, info.size]);
  const key = skuKeyOf(info);
  const facts = [
    !isReadOnly || store.showsBooks ? `${t('stock')} ${info.invNum}` : undefined,
    auditing > 0 ? `${t('inApproval')} ${auditing}` : undefined,
    picked > 0 ? `${t('pickedQuantity')} ${picked}` : undefined,
    locked > 0 ? `${t('lockedStock')} ${locked}` : undefined,
  ].filter(Boolean);

  return (
    <View style={[styles.row, isLocked && styles.locked]}>
      {!isReadOnly && (
        <Pressable
          role="checkbox"
          aria-label={name}
          aria-checked={Boolean(info.__isChecked)}
          disabled={isLocked}
          style={styles.check}
          onPress={() => store.onCheck(info, !info.__isChecked)}
        >
          {!isLocked && <CheckBox checked={Boolean(info.__isChecked)} />}
        </Pressable>
      )}
      <ImageView docIDs={info.fileid} urls={info.imgUrls} style={styles.picture} />
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.code}>
          {info.styleCode}
        </EText>
        <EText numberOfLines={1} style={styles.name}>
          {info.styleName}
        </EText>
        <View style={styles.line}>
          <View style={styles.facts}>
            <EText numberOfLines={2} style={styles.sku}>
              {joinTexts([info.color, info.size], ' / ')}
            </EText>
            <View style={styles.figures}>
              {facts.map((fact) => (
                <EText key={fact} style={styles.fact}>
                  {fact}
                </EText>
              ))}
            </View>
          </View>
          {isReadOnly ? (
            <EText style={styles.quantity}>{info.__opNum}</EText>
          ) : (
            <NumberInput
              value={numberOf(info.__opNum)}
              showValue={store.showsBooks && info.__opNum === undefined ? '' : undefined}
              disabled={isLocked}
              minusDisabled={!info.__opNum}
              fieldKey={key}
              accessibilityLabel={name}
              testID={`goods_${key}`}
              onChange={(change) => store.enter(info, change)}
            />
          )}
        </View>
        {info.__isOutdated && <EText style={styles.outdated}>{t('_location.countAgain')}</EText>}
        {children}
      </View>
    </View>
  );
});

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    locked: { backgroundColor: colors.primaryGroupBackgroundColor },
    check: { width: 32, minHeight: 44, justifyContent: 'center' },
    picture: { width: 56, height: 56, borderRadius: radius.radiusSm },
    texts: { flex: 1, gap: 2 },
    code: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    name: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    facts: { flex: 1, gap: 2 },
    sku: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    figures: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor, fontVariant: ['tabular-nums'] },
    outdated: { fontSize: fonts.sizeAssist, color: colors.orangeColor },
    quantity: {
      minHeight: 28,
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
  });
