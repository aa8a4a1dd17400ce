import { useContext, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { i18n } from '../i18n/i18n';
import { useTheme } from '../theme/theme';
import { DialogField, InputDialogContext } from './InputCard';

export enum DiyAlertMode {
  /** A text field with a button that scans a code with the camera. */
  SCAN = 'scan',
}

interface ScanParams {
  type: 'barcode';
  shouldGoBackWhenRecieve: true;
  completeHanlder: (code: string) => void;
}

export interface DiyAlertOptions {
  type: DiyAlertMode;
  /** The navigation of the page that shows the dialog. */
  navigation: { navigate(route: 'Scan', params: ScanParams): void };
  value?: string;
  plachholder?: string;
}

interface DiyAlertViewProps {
  options: DiyAlertOptions;
  onChangeText: (text: string) => void;
  /** Receives the scanned code. The dialog is closed by then, so the page must reopen it with the code. */
  handlerScanClick: (code: string) => void;
}

/** Content for an input dialog that needs more than a field. */
export function DiyAlertView({ options, onChangeText, handlerScanClick }: DiyAlertViewProps) {
  const { navigation, value = '', plachholder } = options;
  const { colors } = useTheme();
  const { leave, keyboardType, maxLength } = useContext(InputDialogContext);
  const [text, setText] = useState(value);

  const scan = () => {
    leave();
    navigation.navigate('Scan', {
      type: 'barcode',
      shouldGoBackWhenRecieve: true,
      completeHanlder: handlerScanClick,
    });
  };

  return (
    <View style={styles.row}>
      <DialogField
        value={text}
        placeholder={plachholder}
        keyboardType={keyboardType}
        maxLength={maxLength}
        // A code that a scanner types belongs here.
        autoCorrect={false}
        onChangeText={(typed) => {
          setText(typed);
          onChangeText(typed);
        }}
      />
      <Pressable role="button" aria-label={i18n.t('startScan')} onPress={scan} style={styles.scan}>
        <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
          <Path
            d="M4 8.5V6a2 2 0 0 1 2-2h2.5M15.5 4H18a2 2 0 0 1 2 2v2.5M20 15.5V18a2 2 0 0 1-2 2h-2.5M8.5 20H6a2 2 0 0 1-2-2v-2.5M4 12h16"
            stroke={colors.navKeyInfoColor}
            strokeWidth={1.6}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </Svg>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  scan: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
