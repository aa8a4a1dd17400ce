import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWImage, type KWImageProps } from '@client/ui/image/KWImage';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { type ReactNode, type RefObject, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface InstructionSection {
  title: string;
  /** Each line is a paragraph. */
  desc?: string;
  /** An image below the text. `radio` is its aspect ratio (width / height). */
  img?: { source: KWImageProps['source']; radio: number };
}

export interface InstructionSheetProps {
  configs: readonly InstructionSection[];
  /** A sticky header below the title. It receives the scroll view, so it can scroll the content. */
  rightHeader?(content: RefObject<ScrollView | null>): ReactNode;
  onClose(): void;
}

export function InstructionSheet({ configs, rightHeader, onClose }: InstructionSheetProps) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const content = useRef<ScrollView>(null);
  return (
    <ModalWrap title={t('howItWorks')} style={{ maxHeight: 0.85 * height }} onClose={onClose}>
      {rightHeader && <View style={styles.rightHeader}>{rightHeader(content)}</View>}
      <ScrollView ref={content} contentContainerStyle={styles.sections}>
        {configs.map(({ title, desc, img }) => (
          <View key={title} style={styles.section}>
            <EText role="heading" style={styles.title}>
              {title}
            </EText>
            {desc?.split('\n').map((line, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the text is static
              <EText key={index} style={styles.line}>
                {line}
              </EText>
            ))}
            {img && (
              <KWImage
                source={img.source}
                contentFit="contain"
                style={[styles.picture, { aspectRatio: img.radio }]}
              />
            )}
          </View>
        ))}
      </ScrollView>
    </ModalWrap>
  );
}

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    rightHeader: { alignItems: 'flex-end', paddingTop: 8, paddingHorizontal: space.hSpacingMd },
    sections: { padding: space.hSpacingMd, gap: 24 },
    section: { gap: 8 },
    title: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    line: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    picture: { width: '100%', borderRadius: radius.radiusSm },
  });
