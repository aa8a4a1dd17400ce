/*
 * Draws a picture beside one line of code and name, with small facts beneath.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { type Theme, useStyles } from '@client/base/theme/theme';
import { StyleSheet, View } from 'react-native';
import { ImageView } from '../image/ImageView';
import type { HostImageProps } from '../provider/providerValue';
import { EText } from '../text/EText';

export interface StyleHeadProps {
  /**
   * Its style is left out, since StyleHead sets the size of 44 by 44 itself.
   */
  picture: Omit<HostImageProps, 'style'>;
  code?: string;
  name?: string;
  /** Small texts under the name. */
  facts?: readonly string[];
}

/** A style in a list of lines to choose. */
export function StyleHead({ picture, code, name, facts = [] }: StyleHeadProps) {
  const styles = useStyles(getStyles);
  // Code and name share one text, so they are cut together at the end of one line; the space
  // between them appears only with a name. Facts that are all empty draw no text, so no blank line
  // follows the name.
  return (
    <View style={styles.row}>
      <ImageView {...picture} style={styles.picture} />
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.name}>
          <EText style={styles.code}>{code}</EText>
          {name ? ` ${name}` : ''}
        </EText>
        {facts.some(Boolean) && <EText style={styles.facts}>{joinTexts(facts, ' · ')}</EText>}
      </View>
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    picture: { width: 44, height: 44, borderRadius: radius.radiusXs },
    texts: { flex: 1 },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    code: { fontSize: fonts.sizeBase, fontWeight: '600' },
    facts: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
