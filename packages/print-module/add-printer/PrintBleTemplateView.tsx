/*
 * Loads the templates for the scene of the given printer and shows them as a radio list. A tap
 * sends the template's id out as a device event and then closes the view through `onBack`. Nothing
 * is written to `deviceinfo`, so the choice takes effect through whoever listens to the event.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles, useTheme } from '@client/base/theme/theme';
import type { PrinterConfig } from '@client/contract/printerConfig';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { HeaderBar } from '@client/vek-component/navigation/HeaderBar';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, ScrollView, View } from 'react-native';
import { getListStyles } from '../scan-screen/listStyles';
import type { PrintConfigStore } from './PrintConfigStore';

/** Opens the template view for a printer as it is being edited. */
export type ChooseTemplate = (deviceinfo: PrinterConfig) => void;

interface PrintBleTemplateProps {
  configStore: PrintConfigStore;
  deviceinfo: PrinterConfig;
  needNavi?: boolean;
  onBack(): void;
}

/** Lists the templates of a printer's scene. The choice is emitted as "ble_templateSelected". */
export function PrintBleTemplateView({ configStore, deviceinfo, needNavi, onBack }: PrintBleTemplateProps) {
  const styles = useStyles(getListStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  // A printer without a template counts as using template 1, the same default as in the template
  // row of PrintConfigView, so both point at the same entry. The default covers `undefined` but
  // not `null`.
  const { scene, templateId = 1 } = deviceinfo;
  const templates = useLoaded(() => configStore.getTemplates(scene), String(scene));

  // The check mark follows `deviceinfo` and not the tap, so the view keeps no selection of its
  // own. Choosing the current template again emits and closes just the same.
  function choose(templateid: number) {
    DeviceEventEmitter.emit('ble_templateSelected', { templateid });
    onBack();
  }

  // The load status stands in as long as there is no value, and offers a retry. An empty array
  // counts as loaded, so it gives an empty list without a status.
  return (
    <View style={styles.page}>
      {needNavi && <HeaderBar titleItem={t('_print.add.template')} onBack={onBack} />}
      <ScrollView style={styles.list} contentContainerStyle={pageColumn}>
        {!templates.value && <LoadStatus error={templates.error} onRetry={templates.reload} />}
        {templates.value?.map(({ id, name }) => (
          <Pressable
            key={id}
            role="radio"
            aria-checked={id === templateId}
            style={styles.row}
            onPress={() => choose(id)}
          >
            <EText style={styles.name}>{name}</EText>
            {id === templateId && (
              <IconFont name="check" size={20} color={colors.navKeyInfoColor} style={styles.end} />
            )}
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}
