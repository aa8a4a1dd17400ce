/*
 * Renders a pressable title with an arrow and hands the list below it to a drop sheet. The sheet
 * opens on a press and reports opening and closing through two callbacks, which set the arrow and
 * inform the page. The title is fitted to the width that the trigger's layout leaves for it. A
 * page can also close the list itself through the ref.
 */
import { TITLE_SIZES } from '@client/base/theme/fitText';
import { SheetPanel } from '@client/vek-component/drop-sheet/SheetPanel';
import { useDropSheet } from '@client/vek-component/drop-sheet/useDropSheet';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { FitText } from '@client/vek-component/text/FitText';
import { type ReactElement, type Ref, useImperativeHandle, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface DropSelectorHandle {
  /** Closes the list. */
  destroy(): void;
}

interface DropSelectorProps {
  /** The current choice. */
  title: string;
  /** The name of the page, in small letters above the choice. */
  caption?: string;
  /** Renders the rows. They update with the page's state while open. */
  renderContent(): ReactElement;
  dropSelectorWillShow?(): void;
  dropSelectorWillHidden?(): void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
  ref?: Ref<DropSelectorHandle>;
}

/**
 * Used both in the styles and in the width calculation. A trigger 200 wide leaves 200 - 4 - 16 =
 * 180 for the title.
 */
const ARROW = 16;
const GAP = 4;

/** A header title or bar that opens a list of choices below itself. The list closes on unmount. */
export function DropSelector(props: DropSelectorProps) {
  const { title, caption, renderContent, dropSelectorWillShow, dropSelectorWillHidden } = props;
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Infinite until the first layout, so the title isn't fitted to a width that is still unknown.
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  // Follows the sheet for the sake of the arrow and `aria-expanded`; setting it doesn't open or
  // close anything.
  const [isOpen, setOpen] = useState(false);
  const sheet = useDropSheet({
    gap: 0,
    // Created on each render with the current `renderContent`, which is how open rows follow the
    // page's state.
    renderPanel: () => <SheetPanel contentStyle={styles.rows}>{renderContent()}</SheetPanel>,
    onVisibleChange(isVisible) {
      // Closing is left to `onLeave`, so the page hears of it from one place only.
      if (!isVisible) return;
      setOpen(true);
      dropSelectorWillShow?.();
    },
    // Runs as closing begins, so the arrow turns back while the panel is still leaving. It also
    // runs if the selector unmounts with the list open.
    onLeave() {
      setOpen(false);
      dropSelectorWillHidden?.();
    },
  });
  // Without a dependency list the handle is renewed on each render and so calls the current
  // `sheet`.
  useImperativeHandle(props.ref, () => ({ destroy: () => sheet.close() }));
  return (
    <Pressable
      ref={sheet.trigger}
      role="button"
      aria-expanded={isOpen}
      testID={props.testID}
      style={[styles.trigger, props.style]}
      onPress={sheet.open}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width - GAP - ARROW)}
    >
      <View style={styles.texts}>
        {caption && (
          <EText numberOfLines={1} style={styles.caption}>
            {caption}
          </EText>
        )}
        <FitText
          width={width}
          sizes={TITLE_SIZES}
          numberOfLines={1}
          isBold
          style={[styles.title, props.textStyle]}
        >
          {title}
        </FitText>
      </View>
      <IconFont
        name="unfold"
        size={ARROW}
        color={colors.primaryInfoColor}
        style={[styles.arrow, isOpen && styles.arrowUp]}
      />
    </Pressable>
  );
}

/**
 * The texts may shrink and the arrow may not, so a long title gives way and the arrow keeps its
 * 16. A vertical scale of -1 flips the arrow upwards. The panel's own padding and gap are set to
 * zero, which leaves spacing to the rows.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    trigger: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: GAP },
    texts: { flexShrink: 1 },
    caption: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    title: { color: colors.primaryInfoColor },
    arrow: { flexShrink: 0 },
    arrowUp: { transform: [{ scaleY: -1 }] },
    rows: { padding: 0, gap: 0 },
  });
