/*
 * Renders the heading of one style on a label page: its picture, name, code and number of copies,
 * with optional delete and close buttons. The props decide the layout: compact mode folds the code
 * into the name line and drops the separate code line, a total of 0 hides the copies line, and an
 * icon button appears when its handler is passed. It keeps no state, so presses go straight to the
 * caller's handlers.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { term } from '@/core/params/term';
import { useStyles } from '@/theme/withPropsStyles';
import type { LabelRow } from './labelRows';
import { labelStyles } from './labelStyles';

interface PrintBarCodeSPUHeaderProps {
  spu: Partial<LabelRow>;
  totalNum: number;
  /** Shows the code and the name on one line, as a bill's label page does. */
  isCompact?: boolean;
  onDeleteClick?(): void;
  onCloseClick?(): void;
}

export function PrintBarCodeSPUHeader({
  spu,
  totalNum,
  isCompact,
  onDeleteClick,
  onCloseClick,
}: PrintBarCodeSPUHeaderProps) {
  const { t } = useTranslation();
  const styles = useStyles(labelStyles);
  // `spu` is partial, so a missing code or name becomes empty text and never prints as
  // "undefined".
  const { show_mat_propdres_styleid: code = '', mat_propdres_style_name: name = '' } = spu;
  // The icon has no text of its own, so `label` is what a screen reader announces. The icon takes
  // its colour from the `fact` style, which therefore has to keep one.
  const iconButton = (icon: 'delete' | 'close', label: string, onPress: () => void) => (
    <Pressable role="button" aria-label={label} style={styles.icon} onPress={onPress}>
      <IconFont name={icon} size={20} color={styles.fact.color} />
    </Pressable>
  );
  return (
    <View style={styles.style}>
      <ImageView docIDs={spu.mat_propdres_style_fileid} isFetch style={styles.picture} />
      <View style={styles.fill}>
        <EText numberOfLines={1} style={styles.name}>
          {isCompact ? joinTexts([code, name]) : name}
        </EText>
        {!isCompact && <EText style={styles.fact}>{`${term.styleNumName} ${code}`}</EText>}
        {totalNum !== 0 && <EText style={styles.fact}>{`${t('printCopies')} ${totalNum}`}</EText>}
      </View>
      {onDeleteClick && iconButton('delete', `${t('delete')} ${name}`, onDeleteClick)}
      {onCloseClick && iconButton('close', t('_print.close'), onCloseClick)}
    </View>
  );
}
