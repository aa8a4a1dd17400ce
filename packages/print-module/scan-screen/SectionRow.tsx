/*
 * Renders one row of any section and turns a press into the matching store call. The section's
 * type and the item's shape decide together what the row is: a switch for the connection model, a
 * printer, or a printer type. The row keeps no state of its own; the check mark comes from the
 * item, the spinner and the switch from the store.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles, useTheme } from '@client/base/theme/theme';
import { Switch } from '@client/ui/switch/Switch';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import {
  ActivityIndicator,
  Image,
  type ImageSourcePropType,
  Pressable,
  type StyleProp,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { type BleSection, SectionShowType } from '../service/types';
import type { BleScanStore } from './BleScanStore';
import { getListStyles } from './listStyles';

/**
 * A union over all sections' items, so fields such as `address` need a check before use.
 */
export type SectionItem = BleSection['data'][number];

export interface RowLook {
  itemStyle?: StyleProp<ViewStyle>;
  itemTitleStyle?: StyleProp<TextStyle>;
  /** Replaces the mark of the current printer and type. */
  checkedIcon?: ImageSourcePropType;
}

interface SectionRowProps extends RowLook {
  store: BleScanStore;
  type: SectionShowType;
  item: SectionItem;
}

export const SectionRow = observer(function SectionRow({ store, type, item, ...look }: SectionRowProps) {
  const styles = useStyles(getListStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  const rowStyle = [styles.row, look.itemStyle];

  // Comes first because its item is neither a printer nor a type: only the switch reacts here, not
  // the row as a whole.
  if (type === SectionShowType.ConnectModel) {
    return (
      <View style={rowStyle}>
        <EText style={[styles.name, look.itemTitleStyle]}>{item.name}</EText>
        <View style={styles.end}>
          <Switch
            aria-label={item.name}
            value={store.bleOne2MoreModel}
            onChange={(value) => store.handleSwitchValueChange(value)}
          />
        </View>
      </View>
    );
  }

  // Only printers have an `address`; an item without one is a printer type.
  const printer = 'address' in item ? item : undefined;
  // The same printer acts differently by section: in `PrinterPair` a press unmatches it, elsewhere
  // it starts a match. A type row opens the choice of type.
  const onItemClick = () => {
    if (!printer) void store.handleSelectPrinterType();
    else if (type === SectionShowType.PrinterPair) store.disMatchBleDevice(printer);
    else void store.matchesToDevice(printer);
  };
  // A custom image gets 20 by 20 from `styles.icon`, the same as the default mark, so the rows
  // keep their layout.
  const mark = look.checkedIcon ? (
    <Image source={look.checkedIcon} style={styles.icon} />
  ) : (
    <IconFont name="check" size={20} color={colors.primaryThemeColor} />
  );

  // The `testID` is the section's type, so rows of one section share it. A type row without a name
  // shows the "no type" text and gets no mark even if active. The spinner appears on the printer
  // whose address equals `store.matching`, until the item becomes active and the mark takes over.
  return (
    <Pressable role="button" testID={type} style={rowStyle} onPress={onItemClick}>
      {item.name ? (
        <EText
          numberOfLines={1}
          style={[styles.name, printer?.isMine && styles.ownName, look.itemTitleStyle]}
        >
          {item.name}
        </EText>
      ) : (
        <EText style={styles.caption}>{t('_print.scan.noType')}</EText>
      )}
      {printer?.password ? (
        <EText style={styles.tag}>{t('_print.scan.password', { password: printer.password })}</EText>
      ) : null}
      <View style={styles.end}>
        {item.active && item.name ? mark : null}
        {printer && !item.active && store.matching === printer.address && (
          <ActivityIndicator size="small" color={colors.primaryThemeColor} />
        )}
      </View>
    </Pressable>
  );
});
