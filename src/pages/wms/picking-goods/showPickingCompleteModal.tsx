/*
 * Builds the dialog that closes a picking: the figures, a progress bar, one button for each
 * offered action, and two text buttons for going back and printing. It decides nothing itself;
 * each press is handed to the caller's callbacks. Neither a tap beside the card nor the back key
 * dismisses it, so the caller has to hide it through what `showPickingCompleteModal` returns.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ProgressView } from '../ProgressView';
import { PickingFigures } from './PickingFigures';

/** What can follow a finished picking, with the key of its text. */
const ACTIONS = {
  sendGoods: 'deliverGoods',
  reserve: '_picking.reserve',
  remainRebuild: '_picking.pickRest',
  findTag: '_picking.linkTag',
  sendList: '_picking.toDeliver',
} as const;

/**
 * Derived from the keys of `ACTIONS`, so a new action can't be added without the text for its
 * button.
 */
export type PickingCompleteAction = keyof typeof ACTIONS;

interface PickingCompleteProps {
  /**
   * Zero changes the title to say that nothing was picked.
   */
  actualNum: number;
  remainNum: number;
  planNum: number;
  /** In percent. */
  progress: string;
  /** The first one is the main button. */
  actions: readonly PickingCompleteAction[];
  onPrint(): void;
  /** A promise keeps the button busy. The caller closes the dialog. */
  onButtonClick(action: PickingCompleteAction): unknown;
  /**
   * Has to close the dialog as well as leave the page, since nothing in here does so.
   */
  onBack(): void;
}

/**
 * `figures` gathers what is not named: the three numbers and `progress`. All of them go to
 * `PickingFigures`, and `progress` also sets the bar.
 */
function PickingCompleteModal({ actions, onPrint, onButtonClick, onBack, ...figures }: PickingCompleteProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.card}>
      <EText style={styles.title}>
        {t(figures.actualNum ? '_picking.finished' : '_picking.nothingPicked')}
      </EText>
      <PickingFigures {...figures} />
      <ProgressView progress={figures.progress} barHeight={8} />
      <View style={styles.buttons}>
        {actions.map((action, index) => (
          <Button
            key={action}
            kind={index ? 'second' : 'main'}
            text={t(ACTIONS[action])}
            onPress={() => onButtonClick(action)}
          />
        ))}
      </View>
      <View style={styles.words}>
        <Button kind="word" text={t('_picking.backToTasks')} onPress={onBack} />
        <Button kind="word" text={t('printDeliveryOrPicking')} onPress={onPrint} />
      </View>
    </View>
  );
}

/** Asks what is to happen with picked goods. */
export const showPickingCompleteModal = (props: PickingCompleteProps) =>
  modalPortal.show(<PickingCompleteModal {...props} />, {
    unique: true,
    maskClosable: false,
    ignoresBackKey: true,
  });

/**
 * The card is 320 wide until 92% of its container is less than that, which happens below about
 * 348; in a container of 340 it shrinks to 312.8.
 */
const getStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    card: {
      width: 320,
      maxWidth: '92%',
      gap: 12,
      padding: space.hSpacingMd,
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: {
      fontSize: fonts.sizeDisplay,
      fontWeight: '600',
      textAlign: 'center',
      color: colors.primaryInfoColor,
    },
    buttons: { gap: 8 },
    words: { flexDirection: 'row', justifyContent: 'space-between' },
  });
