import { type LayerHandle, layers } from '@client/base/dialogs/layers';
import { useLiveBox } from '@client/base/util/useLiveBox';
import { type ReactElement, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Pressable, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { DropDownPopup } from './DropDownPopup';

export interface DropDownHandle {
  open(): void;
  close(): void;
}

export interface DropDownProps<Option = string> {
  ref?: Ref<DropDownHandle>;
  options?: readonly Option[];
  /** Renders an entry. Not needed for strings. */
  renderRow?(option: Option, index: number): ReactNode;
  onSelect?(index: number): void;
  /** Called before the list opens. It may return true while the entries are still loading. */
  onDropdownWillShow?(): boolean;
  /** Size and margins of the list. Without a height it grows with its entries. */
  dropdownStyle?: StyleProp<ViewStyle>;
  /** Style of the last chosen entry, for string entries. */
  dropdownTextHighlightStyle?: StyleProp<TextStyle>;
  renderSeparator?(): ReactElement;
  /** Stays above the entries while they scroll. */
  renderHeader?(): ReactNode;
  /** Changing this value re-renders the entries. */
  forceRefresh?: unknown;
  direction?: 'down' | 'up';
  showsVerticalScrollIndicator?: boolean;
  /** The keyboard focus stays where it is, in a text field for example. */
  leavesFocus?: boolean;
  /** The trigger has its own buttons and opens the list through `ref`. */
  isAnchorOnly?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Names a trigger that has no text. */
  label?: string;
  testID?: string;
  /** The trigger: a press on it opens the list. */
  children?: ReactNode;
}

/** A list of entries that opens beside its trigger, above all screens. */
export function DropDownBase<Option = string>(props: DropDownProps<Option>) {
  const trigger = useRef<View>(null);
  const list = useRef<LayerHandle>(undefined);
  const [isOpen, setOpen] = useState(false);
  const [chosen, setChosen] = useState<number>();
  // Entries may arrive while the list is open.
  const content = useLiveBox({ ...props, chosen });

  function open() {
    if (list.current || (props.onDropdownWillShow && !props.onDropdownWillShow())) return;
    trigger.current?.measureInWindow((x, y, width, height) => {
      // Measuring is asynchronous, so both taps of a double tap may get here.
      if (list.current) return;
      setOpen(true);
      list.current = layers.open(
        'panel',
        <DropDownPopup
          content={content}
          trigger={{ x, y, width, height }}
          onSelect={(index) => {
            list.current?.hide();
            setChosen(index);
            content.get().onSelect?.(index);
          }}
        />,
        {
          maskClosable: true,
          leavesFocus: props.leavesFocus,
          containerStyle: { backgroundColor: 'transparent' },
          onHidden: () => {
            list.current = undefined;
            setOpen(false);
          },
        },
      );
    });
  }

  useImperativeHandle(props.ref, () => ({ open, close: () => list.current?.hide() }));

  if (props.isAnchorOnly) {
    return (
      <View ref={trigger} collapsable={false} style={props.style}>
        {props.children}
      </View>
    );
  }
  return (
    <Pressable
      ref={trigger}
      accessibilityRole="combobox"
      aria-expanded={isOpen}
      aria-label={props.label}
      testID={props.testID}
      disabled={props.disabled}
      hitSlop={8}
      style={props.style}
      onPress={open}
    >
      {props.children}
    </Pressable>
  );
}
