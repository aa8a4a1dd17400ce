/*
 * Draws the foot bar of a goods list, with a select-all checkbox and the count of the selection on
 * the left, and the button that starts setting a location on the right. It keeps no state of its
 * own: the checkbox writes to the store, and as an observer the bar draws again when the selection
 * there changes. The button only calls back, so the owner of the bar decides how a location is
 * chosen and saved.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SearchGoodsByGoodsStore } from './SearchGoodsByGoodsStore';

interface SetLocationBarProps {
  store: SearchGoodsByGoodsStore;
  /**
   * Pressing can't call this with an empty selection, because the button is disabled while
   * `selectedCount` is 0.
   */
  onSetLocation(): void;
}

/** Selects all listed styles, and sets one location for those that are selected. */
export const SetLocationBar = observer(function SetLocationBar({
  store,
  onSetLocation,
}: SetLocationBarProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The count is used twice in the text: with 3 selected, the template prints 3 between prefix and
  // suffix, and the suffix is translated with count 3 so that its wording can follow the number.
  const { isAllSelected, selectedCount } = store;
  return (
    <FootBar>
      <View style={styles.bar}>
        <View style={styles.choice}>
          <Pressable
            role="checkbox"
            aria-checked={isAllSelected}
            style={styles.all}
            onPress={() => (isAllSelected ? store.unselectAll() : store.selectAll())}
          >
            <CheckBox checked={isAllSelected} size={20} />
            <EText style={styles.text}>{t('selectAllRows')}</EText>
          </Pressable>
          <EText
            style={styles.text}
          >{`${t('selectedPiecesPrefix')}${selectedCount}${t('selectedStylesSuffix', { count: selectedCount })}`}</EText>
        </View>
        <Button kind="main" text={t('setLocation')} disabled={selectedCount === 0} onPress={onSetLocation} />
      </View>
    </FootBar>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    bar: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    choice: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 16 },
    all: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
