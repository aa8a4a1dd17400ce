/*
 * Lays out the bar under which goods enter a bill: the caller's own views first, then hardware
 * scanner, RFID, camera scan and manual choice. It only reports presses through callbacks and
 * keeps no take or return mode itself; goodsWanted comes from the caller and changes just the
 * scanner's title.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsBarButton } from './GoodsBarButton';

export interface BillGoodsAddViewProps {
  leftViews?: ReactNode;
  addHidden?: boolean;
  /**
   * Camera scan and manual choice show unless hidden, whereas the scanner and RFID buttons show
   * only when asked for.
   */
  scanHidden?: boolean;
  /** Shows whether a hardware scanner takes or returns goods. */
  smartCodeShow?: boolean;
  goodsWanted?: boolean;
  /** The bill takes no returns: the scanner and the RFID reader only take goods. */
  onlyWantMode?: boolean;
  rfid?: boolean;
  onAddClick?(): void;
  onScanClick?(): void;
  /**
   * Not passed on in onlyWantMode. The scanner button is then disabled and merely shows the mode.
   */
  onSmartCodeClick?(): void;
  onRFIDClick?(isWant: boolean): void;
}

/** The ways of putting goods into a bill. */
export function BillGoodsAddView({ goodsWanted = true, onlyWantMode, ...props }: BillGoodsAddViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);

  // Asks for the direction before reading. Option 0 reports true for taking and option 1 false for
  // returning; an index of 2 or more reports nothing.
  function readTags() {
    // With no returns there is nothing to ask, so the reader starts at once.
    if (onlyWantMode) return props.onRFIDClick?.(true);
    actionSheet.showActionSheetWithOptions(
      { title: 'RFID', options: [t('goodsTake'), t('goodsReturn')], cancelText: t('cancel') },
      (index) => index < 2 && props.onRFIDClick?.(index === 0),
    );
  }

  return (
    <View style={styles.bar}>
      {props.leftViews}
      {props.smartCodeShow && (
        <GoodsBarButton
          icon="saomaqiang"
          title={t(goodsWanted ? 'takeByScan' : 'returnByScan')}
          testID="bill_smart_code"
          onPress={onlyWantMode ? undefined : props.onSmartCodeClick}
        />
      )}
      {props.rfid && <GoodsBarButton icon="rfid" title="RFID" onPress={readTags} />}
      {!props.scanHidden && (
        <GoodsBarButton icon="scan" title={t('_scan.title')} testID="bill_scan" onPress={props.onScanClick} />
      )}
      {!props.addHidden && (
        <GoodsBarButton
          icon="add"
          title={t('_goods.goodsChoose')}
          testID="bill_add_goods"
          onPress={props.onAddClick}
        />
      )}
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({ bar: { flexDirection: 'row', backgroundColor: colors.primaryBackgroundColor } });
