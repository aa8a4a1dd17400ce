/*
 * Shows an icon with an optional title and opens the instruction sheet with the given sections
 * when pressed. The spoken label stays the same when the title is hidden, so the bare icon still
 * has a name for screen readers.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import type { InstructionSection } from '@/components/instruction-modal/InstructionSheet';
import { showInstructionModal } from '@/components/instruction-modal/showInstructionModal';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface TextInstructionProps {
  configs: readonly InstructionSection[];
  /** False shows only the icon. */
  isShowTitle?: boolean;
  /**
   * Runs on each press, before the sheet is asked to open.
   */
  onPressEvent?(): void;
}

/** A link that opens an explanation of the page. */
export function TextInstruction({ configs, isShowTitle = true, onPressEvent }: TextInstructionProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="button"
      aria-label={t('howItWorks')}
      hitSlop={10}
      style={styles.link}
      onPress={() => {
        // The caller's handler is optional and its result is not awaited. If it throws, the sheet
        // does not open.
        onPressEvent?.();
        showInstructionModal({ configs });
      }}
    >
      <IconFont name="shuoming" size={16} color={colors.secondaryInfoColor} />
      {isShowTitle && <EText style={styles.text}>{t('howItWorks')}</EText>}
    </Pressable>
  );
}

/**
 * The text and the icon share one colour, so the link reads as a single element.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    link: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    text: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
