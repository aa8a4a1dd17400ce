import { useTranslation } from '@client/base/i18n/localization';
import type { Id } from '@client/contract/session';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface StockSelectorProps {
  /** The position that is shown at first. */
  item?: { locationName?: string; locationId?: Id };
  /** Receives the `sid` of the chosen position; nothing if the choice was cleared. */
  onChange(sid?: Id): void;
}

/** A field that picks one of the shop's positions. */
export function StockSelector({ item, onChange }: StockSelectorProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const [name, setName] = useState(item?.locationName ?? '');

  const choose = () =>
    master_navigate('ShippingSpaceList', {
      mode: 'select',
      completeHanlder(rows) {
        const chosen = rows?.[0]?.originData;
        setName(chosen?.name ?? '');
        onChange(chosen?.sid);
      },
    });
  return (
    <Pressable role="button" style={styles.field} onPress={choose}>
      <EText numberOfLines={1} style={[styles.text, !name && styles.placeholder]}>
        {name || t('selectStoragePosition')}
      </EText>
      <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    field: {
      flex: 1,
      minHeight: 45,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: 12,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    text: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    placeholder: { color: colors.placeholderColor },
  });
