/*
 * Draws the top of one provider's block in the cart: a checkbox row with the provider's name and,
 * below it, a title row. The titles go through the same component as the goods lines, so both
 * share one set of column widths. Nothing is kept here: the tick is read from the section, a press
 * is only reported through `onPress`, and the changed section comes back as a new prop.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { HIDDEN } from '../hidden';
import { type CartSection, sectionTotal } from './cartSections';
import { GoodsListCarItem } from './GoodsListCarItem';

interface CartHeadProps {
  section: CartSection;
  /**
   * When false, the placeholder takes the place of the provider's name.
   */
  canShowProvider: boolean;
  onPress(): void;
}

/** A provider in the cart, and the titles above their goods. */
export function CartHead({ section, canShowProvider, onPress }: CartHeadProps) {
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);
  const styles = useStyles(getStyles);
  // One value feeds both the visible text and the `aria-label`, so a hidden name isn't read out by
  // a screen reader either.
  const name = canShowProvider ? section.dwName : HIDDEN;
  // The total adds up signed quantities, so lines of 5 and -2 show as (3).
  return (
    <View style={styles.head}>
      <Pressable
        role="checkbox"
        aria-checked={section.isSelected}
        aria-label={name}
        style={styles.provider}
        onPress={onPress}
      >
        <CheckBox checked={section.isSelected} />
        <EText numberOfLines={1} style={styles.name}>
          {name}
        </EText>
      </Pressable>
      <GoodsListCarItem
        isTitle
        haveGoodsSaleConditionAuth={false}
        data={{
          styleCode: t('styleNo'),
          colorAndSize: `${params.getColorName()} / ${params.getSizeName()}`,
          unsend: t('quantityToDeliver'),
          availableInv: t('availableStock'),
          chooseNum: (
            <EText disableScale style={styles.title}>
              {t('replenishQuantity')}
              <EText disableScale style={styles.total}>{` (${sectionTotal(section)})`}</EText>
            </EText>
          ),
        }}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    head: { marginTop: 8, backgroundColor: colors.primaryBackgroundColor },
    provider: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
    },
    name: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    title: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    total: { fontSize: fonts.sizeSm, color: colors.dangerColor },
  });
