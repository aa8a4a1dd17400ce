/*
 * Shows a card with a heading, a list of titled explanations and one button that closes it.
 * Callers use `showInventoryDescription`, which puts the card into the modal portal, and the
 * button hides it through the same portal.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface Description {
  title?: string;
  /**
   * The title of an item is also its React key, so titles within one description must differ.
   */
  items?: readonly { title?: string; value?: string }[];
}

/** Explains what the stock figures of the colour and size page mean. */
export function InventoryDescription({ title, items = [] }: Description) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // A description without `items` still gives a card with the heading and the button, because the
  // list defaults to an empty array.
  return (
    <View style={styles.card}>
      <EText role="heading" style={styles.title}>
        {title}
      </EText>
      {items.map((item) => (
        <View key={item.title} style={styles.item}>
          <EText style={styles.itemTitle}>{item.title}</EText>
          <View style={styles.accent} />
          <EText style={styles.value}>{item.value}</EText>
        </View>
      ))}
      <Button kind="main" text={t('confirmButton')} onPress={() => void modalPortal.hide()} />
    </View>
  );
}

/**
 * Callers only hand over the texts and get nothing back, so they cannot wait for the card to be
 * closed. The card reads its styles and translations itself, when it renders.
 */
export function showInventoryDescription(description: Description): void {
  modalPortal.show(<InventoryDescription {...description} />, { animation: false, unique: true });
}

/**
 * The card is 340 wide, but at most 94% of its parent: on a parent 320 wide it shrinks to about
 * 300.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    card: {
      width: 340,
      maxWidth: '94%',
      padding: 20,
      gap: 20,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: {
      fontSize: fonts.sizeDisplay,
      fontWeight: '700',
      textAlign: 'center',
      color: colors.primaryInfoColor,
    },
    item: { gap: 4 },
    itemTitle: { fontSize: fonts.sizeBase, fontWeight: '700', color: colors.primaryInfoColor },
    accent: { width: 36, height: 4, borderRadius: 2, backgroundColor: colors.primaryThemeColor },
    value: { fontSize: fonts.font14, color: colors.secondaryInfoColor },
  });
