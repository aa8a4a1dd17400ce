/*
 * Shows a small dialog that lets the user choose how to enter a purchase, by hand or through the
 * scanner. The choices come from one table, and each is drawn when the user holds the permission
 * named in its entry. A press reports the choice as a usage event, closes the dialog and navigates
 * to the chosen route. The dialog is opened through the exported function, which first closes
 * whatever the modal portal is showing.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { permissionMap } from '@client/contract/permissions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { PlainRouteName } from '@/core/navigation/RouteParamList';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * The two choices need different rights, so a user may see one of them without the other.
 */
const { add, scanInStorage } = permissionMap.purchase;

/**
 * The order here is the order on screen. Each `screen` serves as the route to open, as the React
 * key and as the key of the usage event, so two entries must not share one.
 */
const OPTIONS: {
  screen: PlainRouteName;
  icon: GlyphName;
  title: TextKey;
  hint: TextKey;
  right: { id: string };
}[] = [
  {
    screen: 'PurchaseBillForm',
    icon: 'edit',
    title: '_home.newPurchase',
    hint: '_home.purchaseByHand',
    right: add,
  },
  // The scanner recognises a supplier's bill and opens the stock-in page for it.
  { screen: 'MixScan', icon: 'scan', title: '_home.scanIn', hint: '_home.scanInHint', right: scanInStorage },
];

/** The ways of entering a purchase. */
function PurchaseSelectModal() {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  const permissionSvc = useGlobalData(PermissionSvc);
  const burySvc = useGlobalData(BuryingPointSvc);
  // The event carries the route name, so a press on the scan choice is reported as
  // `purchaseSelect` with the key `MixScan`. The dialog is told to hide before the navigation
  // starts, so that it isn't left over the new page.
  const open = (screen: PlainRouteName) => {
    burySvc.sendBuyingPointMessage({ event: 'purchaseSelect', key: screen });
    modalPortal.hide();
    master_navigate(screen);
  };
  return (
    <View style={styles.card}>
      <EText role="heading" style={styles.header}>
        {t('_home.purchaseWay')}
      </EText>
      {OPTIONS.filter(({ right }) => permissionSvc.hasPermission(right.id)).map(
        ({ screen, icon, title, hint }) => (
          <Pressable key={screen} role="button" style={styles.option} onPress={() => open(screen)}>
            <View style={styles.icon}>
              <IconFont name={icon} size={24} color={colors.navKeyInfoColor} />
            </View>
            <View style={styles.texts}>
              <EText style={styles.title}>{t(title)}</EText>
              <EText style={styles.hint}>{t(hint)}</EText>
            </View>
          </Pressable>
        ),
      )}
      <Pressable role="button" aria-label={t('close')} style={styles.close} onPress={modalPortal.hide}>
        <IconFont name="close" size={20} color={colors.secondaryInfoColor} />
      </Pressable>
    </View>
  );
}

/**
 * Resolves once the dialog has been requested, not when the user has chosen; the choice is handled
 * inside the dialog itself. The wait for `hide` keeps the closing of an earlier dialog from
 * overlapping with the opening of this one.
 */
export async function showPurchaseBillFormSelectModal(): Promise<void> {
  await modalPortal.hide();
  modalPortal.show(<PurchaseSelectModal />, { unique: true, maskClosable: true });
}

/**
 * The title's side padding of 44 equals the width of the close button, which lies over the top
 * right corner, so a long title wraps before it runs under the button. The minimum height keeps
 * the card's size when a permission removes a choice.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    card: {
      width: 320,
      minHeight: 200,
      paddingBottom: 12,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    header: {
      paddingVertical: 14,
      paddingHorizontal: 44,
      textAlign: 'center',
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    option: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingVertical: 12,
      paddingHorizontal: 16,
    },
    icon: {
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusCard,
      backgroundColor: colors.lightOrangeBackgColor,
    },
    texts: { flex: 1, gap: 2 },
    title: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    hint: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    close: {
      position: 'absolute',
      top: 0,
      right: 0,
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
    },
  });
