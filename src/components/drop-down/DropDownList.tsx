import type { ReactNode } from 'react';
import type { ImageSourcePropType, StyleProp, TextStyle, ViewStyle } from 'react-native';

export interface DropDownListItem {
  title: string;
}

export interface DropDownListProps {
  items?: DropDownListItem[];
  onItemClickAtIndex(index: number): void;
  /** The trigger: an image, a text, an element, in this order when several are given. */
  source?: ImageSourcePropType;
  content?: string;
  contentStyle?: StyleProp<TextStyle>;
  contentView?: ReactNode;
  dropdownExtStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

export function DropDownList(_props: DropDownListProps): ReactNode {
  throw new Error('DropDownList is not written yet');
}
