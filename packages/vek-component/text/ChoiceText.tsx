import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { EText } from './EText';

interface ChoiceTextProps {
  children: string;
  isChosen: boolean;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
  /** Added while the option is chosen. May be bold. */
  chosenStyle: StyleProp<TextStyle>;
}

/**
 * The label of a chip. An invisible copy keeps the width of the chosen label free, so that a choice doesn't move the
 * chips that follow.
 */
export function ChoiceText({ children, isChosen, numberOfLines, style, chosenStyle }: ChoiceTextProps) {
  return (
    <>
      <EText aria-hidden numberOfLines={1} style={[style, chosenStyle, styles.copy]}>
        {children}
      </EText>
      <EText numberOfLines={numberOfLines} style={[style, isChosen && chosenStyle]}>
        {children}
      </EText>
    </>
  );
}

const styles = StyleSheet.create({ copy: { height: 0, opacity: 0 } });
