import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { useComposedText } from '@client/platform/keyboard/useComposedText';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { useEffect, useMemo, useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { getStyles as getInputStyles } from '@/theme/textInputStyles';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface Country {
  /** Two letters, e.g. "CN". */
  code: string;
  /** In English, for the search. */
  name: string;
  /** The native name, which needs no translation. */
  native: string;
  /** The dialling prefix, e.g. "+86". */
  prefix: string;
}

interface CountryListProps {
  onSelect(country: Country): void;
  onClose(): void;
}

async function loadCountries(): Promise<Country[]> {
  const { countries } = await import('countries-list');
  return Object.entries(countries)
    .flatMap(([code, { name, native, phone }]) =>
      phone.map((digits) => ({ code, name, native, prefix: `+${digits}` })),
    )
    .sort((a, b) => a.name.localeCompare(b.name));
}

export function CountryList({ onSelect, onClose }: CountryListProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const input = useStyles(getInputStyles);
  const { height } = useWindowDimensions();
  const [countries, setCountries] = useState<Country[]>([]);
  const [search, setSearch] = useState('');
  const typing = useComposedText(search, setSearch);

  useEffect(() => {
    loadCountries().then(setCountries);
  }, []);

  const shown = useMemo(() => {
    const wanted = search.trim().toLowerCase();
    return countries.filter(({ name, native, prefix }) =>
      `${name} ${native} ${prefix}`.toLowerCase().includes(wanted),
    );
  }, [countries, search]);

  return (
    <ModalWrap title={t('_customer.country')} style={{ height: 0.7 * height }} onClose={onClose}>
      <View style={styles.search}>
        <ETextInput
          style={input.textInputStyle}
          placeholder={t('_form.searchCountry')}
          autoCorrect={false}
          {...typing}
        />
      </View>
      <FlatList
        data={shown}
        keyExtractor={({ name, prefix }) => name + prefix}
        keyboardShouldPersistTaps="handled"
        renderItem={({ item }) => (
          <Pressable
            accessibilityRole="button"
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            onPress={() => onSelect(item)}
          >
            <EText numberOfLines={1} style={styles.name}>
              {item.native}
            </EText>
            <EText style={styles.prefix}>{item.prefix}</EText>
          </Pressable>
        )}
      />
    </ModalWrap>
  );
}

const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    search: { flexDirection: 'row', padding: space.hSpacingSm },
    row: {
      minHeight: list.listHeightSm,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
    },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    name: { flex: 1, textAlign: 'left', fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    prefix: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
  });
