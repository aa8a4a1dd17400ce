/*
 * Covers the goods list with the colour and size page, under a header of its own. There are two
 * ways out: the header arrow and the back key call onBack, which may ask about unadded quantities
 * first, while the page's own goBack calls onClose directly.
 */
import { onBackKey } from '@client/base/dialogs/backKey';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderBar } from '@client/vek-component/navigation/HeaderBar';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SelectMatDetailParams } from '@/billing/goods/pickingParams';
import { useNavigation } from '@/core/navigation/useNavigation';
import { SelectMatDetailScreenComponent } from '../entry/SelectMatDetailScreen';

interface EmbeddedEntryProps {
  params: SelectMatDetailParams;
  onClose(): void;
  onBack(): void;
}

/** The colour and size page over the list of the pad form. Going back closes the page, not the bill. */
export function EmbeddedEntry({ params, onClose, onBack }: EmbeddedEntryProps) {
  const { t } = useTranslation();
  // The other navigation methods stay those of the enclosing screen. Without the override, the
  // page's goBack would leave the bill form.
  const navigation = { ...useNavigation(), canGoBack: () => true, goBack: onClose };
  const isFocused = useScreenFocus();

  useEffect(() => {
    // While another screen is on top, the back key belongs to that one. The function returned by
    // onBackKey serves as the effect's cleanup, so losing focus unsubscribes.
    if (!isFocused) return;
    return onBackKey(() => {
      onBack();
      return true;
    });
  }, [isFocused, onBack]);

  return (
    <View style={styles.cover}>
      <HeaderBar titleItem={t('_goods.goodsChoose')} edges={[]} onBack={onBack} />
      <SelectMatDetailScreenComponent navigation={navigation} route={{ params }} fixedFontsSize />
    </View>
  );
}

const styles = StyleSheet.create({ cover: { position: 'absolute', inset: 0 } });
