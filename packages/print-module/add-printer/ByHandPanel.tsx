/*
 * Lets the user type a device number into the shared store and confirm it. The input is
 * controlled: each edit goes through `setDeviceNumber` and comes back as `store.state.code`, the
 * same value the number row of PrintConfigView edits. Confirming passes no argument, so
 * `confirmDeviceNumber` works from what the store holds.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles, useTheme } from '@client/base/theme/theme';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { getListStyles } from '../scan-screen/listStyles';
import type { AddPrinterStore } from './AddPrinterStore';
import { getAddStyles } from './addStyles';

/** Takes the number of a cloud printer, and shows where to find it. */
export const ByHandPanel = observer(function ByHandPanel({ store }: { store: AddPrinterStore }) {
  const list = useStyles(getListStyles);
  const styles = useStyles(getAddStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  // The input takes at most 30 characters, with capitalisation and correction turned off so that
  // the keyboard does not alter an identifier. `void` drops the promise of the confirmation, so
  // nothing here waits for its outcome. The number in the help block is a fixed sample.
  return (
    <>
      <View style={styles.panel}>
        <ETextInput
          aria-label={t('_print.add.number')}
          placeholder={t('_print.add.numberHint')}
          autoCapitalize="none"
          autoCorrect={false}
          maxLength={30}
          style={styles.boxedInput}
          value={store.state.code}
          onChangeText={(code) => store.setDeviceNumber(code)}
        />
        <ActionButton size="large" title={t('confirm')} onPress={() => void store.confirmDeviceNumber()} />
      </View>
      <View style={styles.help}>
        <EText style={list.caption}>{t('_print.add.whereNumber')}</EText>
        <View style={styles.sampleLabel}>
          <IconFont name="print" size={40} color={colors.secondaryInfoColor} />
          <EText style={[list.caption, styles.sampleNumber]}>{`${t('_print.add.number')} 0123456789`}</EText>
        </View>
        <EText style={list.caption}>{t('_print.add.onLabel')}</EText>
      </View>
    </>
  );
});
