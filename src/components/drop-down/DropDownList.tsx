/*
 * Wraps a drop-down base with a trigger made of up to three parts and with rows in the theme's
 * style. Only the titles go to the base, and a choice comes back as an index. The height of the
 * open list is calculated from the number of items, with the same row height that the row style
 * uses.
 */
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { DropDownBase, type DropDownHandle } from '@client/ui/drop-down/dropDownBase';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode, Ref } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface DropDownListItem {
  title: string;
}

export interface DropDownListProps {
  ref?: Ref<DropDownHandle>;
  items?: readonly DropDownListItem[];
  /**
   * The index is the position in `items`, because the rows are built in that order.
   */
  onItemClickAtIndex(index: number): void;
  /** The trigger: an image, a text and an element, in this order if several are given. */
  source?: ImageSourcePropType;
  /**
   * An empty text is left out like a missing one.
   */
  content?: string;
  contentStyle?: StyleProp<TextStyle>;
  contentView?: ReactNode;
  dropdownExtStyle?: StyleProp<ViewStyle>;
  /** Names a trigger that has no text. */
  label?: string;
  testID?: string;
}

/**
 * Not scaled with the theme, unlike the width. It decides the height of a list with few or no
 * rows.
 */
const LEAST_HEIGHT = 100;
const WIDTH = 108;

/**
 * Shared by the list's height and the rows' `minHeight`; if the two differed, a short list would
 * be cut off or leave a gap. A pad layout has a fixed 50, others scale 44.
 */
const rowHeight = ({ isPadLayout, remScale }: Theme) => (isPadLayout() ? 50 : 44 * remScale());

/** A list of choices that opens below an image, a text or another element. */
export function DropDownList({ items = [], ...props }: DropDownListProps) {
  const styles = useStyles(getStyles);
  const theme = useTheme();
  const window = useWindowDimensions();
  // At most half the window. With rows of 44 in a window of 800, 5 items take 220, while 12 would
  // need 528 and get 400. Two items give 88, which `minHeight` raises to 100. `dropdownExtStyle`
  // comes later in the style list and can override all of these.
  const height = Math.min(items.length * rowHeight(theme), window.height / 2);

  return (
    <DropDownBase
      ref={props.ref}
      options={items.map(({ title }) => title)}
      onSelect={props.onItemClickAtIndex}
      dropdownStyle={[
        { height, minHeight: LEAST_HEIGHT, width: WIDTH * theme.remScale() },
        props.dropdownExtStyle,
      ]}
      renderRow={(title) => (
        <View style={styles.rowWrapper}>
          <EText numberOfLines={2} style={styles.rowText}>
            {title}
          </EText>
          <DividerLineH style={styles.line} />
        </View>
      )}
      style={styles.trigger}
      label={props.label}
      testID={props.testID}
    >
      {props.source !== undefined && <Image source={props.source} style={styles.picture} />}
      {props.content ? <EText style={[styles.content, props.contentStyle]}>{props.content}</EText> : null}
      {props.contentView}
    </DropDownBase>
  );
}

/**
 * A title of two lines may make its row taller than `rowHeight`. The divider is positioned
 * absolutely on the bottom edge, so it adds nothing to the height.
 */
const getStyles = (theme: Theme) => {
  const { colors, fonts, remStyle } = theme;
  return StyleSheet.create({
    trigger: { flexDirection: 'row', alignItems: 'center' },
    picture: { width: 24, height: 24, margin: 10 },
    content: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    rowWrapper: {
      minHeight: rowHeight(theme),
      paddingHorizontal: 4,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primaryBackgroundColor,
    },
    rowText: { fontSize: remStyle(fonts.sizeAssist), color: colors.primaryInfoColor, textAlign: 'center' },
    line: { position: 'absolute', right: 0, bottom: 0, left: 0 },
  });
};
