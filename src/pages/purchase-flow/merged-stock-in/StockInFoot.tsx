/*
 * Shows the foot of the stock-in page and passes its input straight to the store: typed text
 * becomes the remark, and a press on the check box goes to handleClickCheckAll(). As an observer
 * it renders again when the store values it reads change, so the sums and the button follow each
 * check mark. Receiving itself is left to the caller.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { MultiStockInStore } from './MultiStockInStore';

interface StockInFootProps {
  store: MultiStockInStore;
  /**
   * Also called when nothing is checked, since the button is not disabled at 0.
   */
  onReceive(): unknown;
}

/** The note of the receipt, its sums, and the button that receives the checked goods. */
export const StockInFoot = observer(function StockInFoot({ store, onReceive }: StockInFootProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // True only while the note has the focus, so the bar rises with the keyboard for the note but
  // not for other inputs on the page.
  const [isNoteFocused, setNoteFocused] = useState(false);
  // Read while rendering, so that the observer tracks it; the sum and the button show the same
  // number.
  const { checkedTotalNum } = store.choice;
  return (
    // While somebody searches, the bar would cover the rows above the keyboard.
    <FootBar followsKeyboard={isNoteFocused}>
      <ETextInput
        value={store.remark}
        placeholder={t('addStockInNote')}
        aria-label={t('remark')}
        style={styles.remark}
        testID="stock-in-remark"
        onFocus={() => setNoteFocused(true)}
        onBlur={() => setNoteFocused(false)}
        onChangeText={(text) => store.setRemark(text)}
      />
      <View style={styles.sums}>
        <EText style={styles.text}>{t('totalToReceivePrefix') + store.totalOwingNum}</EText>
        <EText style={styles.text}>{t('selectedCountPrefix') + checkedTotalNum}</EText>
      </View>
      <View style={styles.line}>
        <Pressable
          role="checkbox"
          aria-checked={store.isCheckedAll}
          testID="check-all"
          style={styles.all}
          onPress={() => store.handleClickCheckAll()}
        >
          <CheckBox checked={store.isCheckedAll} />
          <EText numberOfLines={2} style={styles.text}>
            {t('selectAll')}
          </EText>
        </Pressable>
        <Button
          kind="main"
          text={`${t('stockIn')} (${checkedTotalNum})`}
          testID="stock-in"
          onPress={onReceive}
        />
      </View>
    </FootBar>
  );
});

/**
 * The labels may shrink and wrap, so long translations do not push the button out of the line.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    remark: { minHeight: 40, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    all: { flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    sums: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, paddingBottom: 8 },
    text: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
