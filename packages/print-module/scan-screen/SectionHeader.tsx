/*
 * Renders what stands above a section's rows: its title, a scan indicator and the one action that
 * suits its type. Each action calls the store, whose observable state then renders the header
 * again. The section of the user's own printers comes with two extras, a heading for all found
 * printers and a line for an empty result.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles, useTheme } from '@client/base/theme/theme';
import { useGuardedHandler } from '@client/base/util/useGuardedHandler';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import {
  ActivityIndicator,
  Pressable,
  type StyleProp,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { BleConnectState, type BleSection, SectionShowType } from '../service/types';
import type { BleScanStore } from './BleScanStore';
import { getListStyles } from './listStyles';

/**
 * `sectionStyle` applies to the heading's bar as well as the title's, `sectionTitleStyle` to the
 * title only.
 */
export interface SectionLook {
  sectionStyle?: StyleProp<ViewStyle>;
  sectionTitleStyle?: StyleProp<TextStyle>;
}

interface SectionHeaderProps extends SectionLook {
  store: BleScanStore;
  section: BleSection;
}

export const SectionHeader = observer(function SectionHeader({
  store,
  section,
  ...look
}: SectionHeaderProps) {
  const styles = useStyles(getListStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  const { type, title, state, data } = section;
  // The shared heading and "Refresh" hang on this section, so they are shown only if the list
  // contains it, even if it has no printers.
  const isMine = type === SectionShowType.PrinterSearchMine;
  // The empty line is part of the header because a section without data renders no rows. With no
  // own printer nearby, the user sees the heading, this section's title and "No devices found".
  // The spinner needs both a section in the `NORMAL` state and a running scan.
  return (
    <View>
      {isMine && (
        <View style={[styles.header, look.sectionStyle]}>
          <EText style={styles.heading}>{t('_print.scan.found')}</EText>
          <HeaderAction text={t('_print.scan.refresh')} onPress={() => store.checkBlePermissions()} />
        </View>
      )}
      <View style={[styles.header, look.sectionStyle]}>
        <EText style={[styles.caption, look.sectionTitleStyle]}>{title}</EText>
        {state === BleConnectState.NORMAL && store.service.scaning() && (
          <ActivityIndicator size="small" color={colors.secondaryInfoColor} />
        )}
        {type === SectionShowType.PrinterType && (
          <HeaderAction text={t('_print.scan.chooseType')} onPress={() => store.handleSelectPrinterType()} />
        )}
        {type === SectionShowType.PrinterPair && (
          <HeaderAction
            text={t('_print.firmware.upgrade')}
            onPress={() => store.firmware.handleFirmwareUpgrade()}
          />
        )}
        {type === SectionShowType.PrinterSearchResult && (
          <HeaderAction
            text={t(store.expand ? '_print.scan.collapse' : '_print.scan.expand')}
            onPress={() => store.expandClick()}
          />
        )}
      </View>
      {isMine && !data.length && (
        <View style={styles.row}>
          <EText style={styles.caption}>{t('_print.scan.noneFound')}</EText>
        </View>
      )}
    </View>
  );
});

/**
 * `onPress` may return anything, so handlers that return a promise can be passed directly. The
 * press goes through `useGuardedHandler` and not straight to the handler.
 */
function HeaderAction({ text, onPress }: { text: string; onPress: () => unknown }) {
  const styles = useStyles(getListStyles);
  const press = useGuardedHandler(onPress);
  return (
    <Pressable role="button" style={styles.action} onPress={press}>
      <EText style={styles.actionText}>{text}</EText>
    </Pressable>
  );
}
