/*
 * Shows the controls of a reading, which follow the scan state, the tunnel and the single mode of
 * one RFIDResultStore. The components keep no state of their own: a press calls the store or its
 * reader, and MobX renders again whatever read the changed fields. ReaderPanel builds its buttons
 * anew on each render, while ReaderSettings shows nothing when there is neither a tunnel nor a
 * power to choose.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, View } from 'react-native';
import type { ButtonProps } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { TagCount } from '@/components/rfid/TagCount';
import { ScanStateType } from '@/core/rfid/ScanStateType';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { RFIDResultStore } from './RFIDResultStore';

const { wait, scan, pause, stop, startTunnel } = ScanStateType;

type Props = { store: RFIDResultStore };

/**
 * An observer of its own, so that a new tag renders the number again and not the buttons, because
 * ReaderPanel doesn't read readCount.
 */
const Count = observer(function Count({ store }: Props) {
  const fontSize = store.isSingleMode ? 36 : store.props.isCheck ? 54 : 72;
  return <TagCount count={store.readCount} fontSize={fontSize} />;
});

/** The count of tags, and the buttons that start, pause and finish the reading. */
export const ReaderPanel = observer(function ReaderPanel({ store }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const { scanState: state, isSingleMode, tunnel } = store;
  const isWaiting = state === wait;

  // The order of the calls is the order of the buttons. While scanning without a tunnel or single
  // mode, for example, they are retry, pause and finish, with finish as the main one.
  const buttons: ButtonProps[] = [];
  const offer = (text: string, onPress: () => void, isMain = false) =>
    buttons.push({
      text,
      onPress,
      kind: isMain ? 'main' : 'second',
      disabled: !store.reader.areControlsEnabled,
      style: { minHeight: isSingleMode ? 44 : 60 },
    });
  if (tunnel && isWaiting) offer(t('startTunnel'), () => store.startTunnelRFID(), true);
  else {
    if (tunnel && state === scan) offer(t('stopTunnel'), () => store.stopTunnel());
    // A waiting tunnel has taken the branch above, so isWaiting here means a reader without a
    // tunnel.
    if (state !== stop && state !== startTunnel)
      offer(isWaiting ? t('startScan') : t('retryScan'), () => store.retryScan(), isWaiting);
  }
  // Single mode gets no finish button, so pause is its main button while it reads.
  if (!isWaiting && !tunnel)
    offer(
      state === pause ? t('continueScan') : t('pause'),
      () => store.togglePause(),
      isSingleMode && state !== pause,
    );
  if (!isWaiting && !isSingleMode) offer(t('finishScanning'), () => store.stopScan(), true);

  return (
    <View style={[styles.padded, !isSingleMode && styles.fill]}>
      <View style={!isSingleMode && styles.centre}>
        <Count store={store} />
      </View>
      <ButtonRow buttons={buttons} />
    </View>
  );
});

/** The tunnel's state and stop, the single mode and the power. */
export const ReaderSettings = observer(function ReaderSettings({ store }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getRfidStyles);
  const { scanState: state, reader, tunnel, offersSingleMode, isSingleMode } = store;
  // A reader that offers single mode shows its power just while waiting. Another one needs
  // hasPower and hides it during a scan.
  const showsPower = offersSingleMode ? state === wait : reader.hasPower && state !== scan;
  const redOrBlue = (isRed: boolean) => [
    styles.link,
    { color: isRed ? colors.dangerColor : colors.blueColor },
  ];
  const control = (text: string, onPress: () => void, style: object = styles.link) => (
    <Pressable role="button" style={styles.inline} onPress={onPress}>
      <EText style={style}>{text}</EText>
    </Pressable>
  );

  // With a tunnel the row stays in every state, because it holds the tunnel's readiness and its
  // stop.
  if (!tunnel && !showsPower) return null;
  return (
    <View style={[styles.row, { paddingVertical: 0 }]}>
      {tunnel && (
        <EText style={redOrBlue(!tunnel.isReady)}>
          {tunnel.isReady ? t('tunnelReady') : t('tunnelNotReady')}
        </EText>
      )}
      {offersSingleMode &&
        control(
          isSingleMode ? t('singleModeOn') : t('singleModeOff'),
          () => store.toggleSingleMode(),
          redOrBlue(isSingleMode),
        )}
      <View style={styles.fill} />
      {tunnel
        ? control(t('stopTunnel'), () => store.stopTunnel())
        : control(reader.powerTitle, () => reader.choosePower())}
    </View>
  );
});
