/*
 * Renders the service's printer list as swipeable rows with an "add" row below, and hands the
 * printer the user picks to the host through `onAddDevice`. Each pick goes through `choose`, which
 * also remembers it locally so that the row can be highlighted. With `autoSelect`, an effect makes
 * the first pick and replaces one that has left the list. Deletion is the host's job: a row goes
 * away only when `service.printerList` changes.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles, useTheme } from '@client/base/theme/theme';
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { connectTypeNameOf, withParsedParams } from '../service/configs';
import { type PrintBleSvc, printBleSvc } from '../service/PrintBleSvc';
import { getListStyles } from './listStyles';

/**
 * Has no `id` until it is saved elsewhere, and both the effect and the host tell a new printer by
 * that.
 */
const newConfig = (): PrinterConfig => ({ connectTypeId: ConnectType.bluetooth, scene: ConfigScene.ticket });

interface PrintBleDeviceProps {
  service?: PrintBleSvc;
  /** A printer was chosen. A new one has a `deviceInfo` without an `id`. */
  onAddDevice(printer: { deviceInfo: PrinterConfig }): void;
  /** For a list beside its detail: marks the chosen row, and keeps one chosen. */
  autoSelect?: boolean;
  /** `autoSelect` starts with a new printer, so that a scanned code does not replace the first one. */
  startsWithNew?: boolean;
  /** Shows a header. */
  needNavi?: boolean;
}

/** Lists this device's printer configurations. A swipe deletes one, if the host can. */
export const PrintBleDeviceView = observer(function PrintBleDeviceView(props: PrintBleDeviceProps) {
  const { service = printBleSvc, onAddDevice, autoSelect, startsWithNew, needNavi } = props;
  const styles = useStyles(getListStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  const [chosen, setChosen] = useState<PrinterConfig>();
  // Rows read `params.rem`, while a stored configuration can hold `params` as a JSON string such
  // as `{"rem":"Box"}`.
  const configs = service.printerList.map(withParsedParams);
  const { deletePrinterConfig } = service.options;

  function choose(deviceInfo: PrinterConfig) {
    setChosen(deviceInfo);
    onAddDevice({ deviceInfo });
  }

  // A chosen new printer has no `id`, so it never counts as gone and the effect leaves it alone.
  const isGone = chosen?.id !== undefined && !configs.some(({ id }) => id === chosen.id);
  // Runs after each render, and the guard stops it once something valid is chosen. With printers 1
  // and 2, the first run picks 1; after 1 is deleted, `isGone` is true and `configs[0]` is 2. An
  // empty list yields a new printer. `startsWithNew` matters for the first pick only, because
  // `chosen` is set from then on.
  useEffect(() => {
    if (!autoSelect || (chosen && !isGone)) return;
    choose(startsWithNew && !chosen ? newConfig() : (configs[0] ?? newConfig()));
  });

  function renderRow(config: PrinterConfig) {
    const connectType = connectTypeNameOf(config.connectTypeId);
    // `||` and not `??`, so that an empty remark or code also falls through to the next name.
    const name = config.params?.rem || config.code || connectType;
    const askToDelete = () =>
      alertHelper.alertConfirm(t('_print.devices.deleteQuestion', { name }), () =>
        runWithLoading(() => deletePrinterConfig?.(config)),
      );
    return (
      <SwipeCell
        key={config.id}
        disabled={!deletePrinterConfig}
        rightItems={[{ text: t('_print.devices.delete'), type: 'delete', onPress: askToDelete }]}
      >
        <Pressable
          role="button"
          style={[styles.row, autoSelect && config.id === chosen?.id && styles.chosenRow]}
          onPress={() => choose(config)}
        >
          <EText numberOfLines={1} style={styles.name}>
            {name}
          </EText>
          <EText style={[styles.caption, styles.end]}>{connectType}</EText>
          <IconFont name="open" size={18} color={colors.tertiaryInfoColor} />
        </Pressable>
      </SwipeCell>
    );
  }

  return (
    <View style={styles.page}>
      {needNavi && <NavigationHeader titleItem={t('_print.devices.title')} />}
      <ScrollView>
        {configs.map(renderRow)}
        <Pressable role="button" style={styles.row} onPress={() => choose(newConfig())}>
          <IconFont name="add" size={18} color={colors.navKeyInfoColor} />
          <EText style={styles.actionText}>{t('_print.devices.add')}</EText>
        </Pressable>
      </ScrollView>
    </View>
  );
});
