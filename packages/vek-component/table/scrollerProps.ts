import type { PropsWithChildren, ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { FlatRefreshListProps } from '../refresh-list/RefreshListView';
import type { FixedSide } from './tableLayout';

export interface TableScrollerProps<Row> {
  contentWidth: number;
  viewportWidth: number;
  /** Stays above the rows. */
  header: ReactElement;
  /** Recycled rows that scroll vertically. Without it the children are the rows. */
  list?: FlatRefreshListProps<Row>;
}

export type PinnedProps = PropsWithChildren<{ side: FixedSide; style?: StyleProp<ViewStyle> }>;
