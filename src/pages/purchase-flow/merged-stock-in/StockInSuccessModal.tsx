/*
 * Tells the user how many styles and pieces were received, and offers to close the sheet or go on
 * to the purchase bills. The caller supplies both the counts and the navigation; the sheet only
 * shows the counts and calls back.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface StockInSuccessProps {
  /** How many styles, and how many pieces, were received. */
  info: { type: number; count: number };
  /** Opens the purchase bills that were made. */
  viewPurchaseOrder(): void;
}

function StockInSuccessModal({ info, viewPurchaseOrder }: StockInSuccessProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // The hook follows the window, so the sheet stays at half its height after a rotation: 400 of
  // 800, for example.
  const { height } = useWindowDimensions();
  const close = () => void slideModal.hide();

  // Hides the sheet before the callback runs, so that it is not left lying over the bills.
  function view() {
    close();
    viewPurchaseOrder();
  }

  return (
    <ModalWrap
      safeArea
      title={t('someOneSuccess', { name: t('stockIn') })}
      style={{ height: height / 2 }}
      onClose={close}
    >
      <View style={styles.body}>
        <View style={styles.mark}>
          <IconFont name="check" size={32} color={colors.depthBgInfoColor} />
        </View>
        <EText style={styles.text}>
          {`${t('labelValue', { label: t('styleNum'), value: info.type })}  ·  ${t('labelValue', { label: t('num'), value: info.count })}`}
        </EText>
      </View>
      <View style={styles.buttons}>
        <ButtonRow
          buttons={[
            { text: t('close'), kind: 'second', onPress: close },
            { text: t('_home.purchaseBills'), kind: 'main', onPress: view },
          ]}
        />
      </View>
    </ModalWrap>
  );
}

/**
 * Unlike the sheet with the order lines, this one sets no maskClosable: it holds no input that a
 * stray tap could lose.
 */
export const showStockInSuccess = (props: StockInSuccessProps) =>
  slideModal.show(<StockInSuccessModal {...props} />);

/**
 * The radius of 28 is half of the 56 points of width and height, which makes the mark a circle.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    body: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
    mark: {
      width: 56,
      height: 56,
      borderRadius: 28,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.greenColor,
    },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    buttons: { padding: space.hSpacingSm },
  });
