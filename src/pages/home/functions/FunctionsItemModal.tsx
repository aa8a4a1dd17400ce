/*
 * Lays out a folder's functions in three columns on a card of fixed width, and computes margins
 * that keep the card near the pressed point but within the window. Choosing a function closes the
 * popup first and then opens it.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { ScrollView } from 'react-native';
import type { HomeFunction } from '@/core/params/catalogues';
import { FunctionCell, useCellLayout } from './FunctionCell';
import { FunctionIcon } from './FunctionIcon';
import { HomeCard } from './HomeCard';
import { openFunctionItem } from './handleFunctionItemClick';

export interface Folder {
  name: string;
  items: HomeFunction[];
}

export interface Point {
  x: number;
  y: number;
}

const WIDTH = 300;
const COLUMNS = 3;
const EDGE = 10;
const SYSTEM_BARS = 60;
/** Estimates, used only to place the popup. */
const HEADER_HEIGHT = 40;
const ROW_HEIGHT = 100;

/** The start of a span of `size` around `centre` that keeps `edge` clear of both ends of `room`. */
const placed = (centre: number, size: number, room: number, edge: number) =>
  Math.max(edge, Math.min(centre - size / 2, room - size - edge));

/** The functions of a folder, in a card around the point from which it was opened. */
export function FunctionsItemModal({ folder: { name, items }, point }: { folder: Folder; point: Point }) {
  const window = useWindowDimensions();
  const layout = useCellLayout(
    items.map((item) => item.name),
    { columns: COLUMNS, width: WIDTH },
  );
  // Seven items need three rows: 40 + 3 × 100 = 340.
  const height = HEADER_HEIGHT + Math.ceil(items.length / COLUMNS) * ROW_HEIGHT;
  // With that height, a window 800 high and a press at y = 700, the centred start of 530 is pulled
  // up to 400. A popup too tall for the window starts at `SYSTEM_BARS`, and its list scrolls
  // within `maxHeight`.
  const top = placed(point.y, height, window.height, SYSTEM_BARS);
  // The margins replace those of the card's own style and act as its position, counted from the
  // top left of the container.
  const frame = {
    width: WIDTH,
    maxHeight: window.height - top - SYSTEM_BARS,
    marginTop: top,
    marginLeft: placed(point.x, WIDTH, window.width, EDGE),
    marginRight: 0,
  };
  // The wait matters: the function opens only once `hide` has completed, and not at all if that
  // fails.
  const open = async (item: HomeFunction) => {
    await modalPortal.hide();
    openFunctionItem(item);
  };
  return (
    <HomeCard title={name} style={frame}>
      <ScrollView contentContainerStyle={{ flexDirection: 'row', flexWrap: 'wrap' }}>
        {items.map((item) => (
          <FunctionCell
            key={item.key}
            width={layout.width}
            fontSize={layout.fontSize}
            name={item.name}
            testID={`folder_${item.key}_btn`}
            onPress={() => open(item)}
          >
            <FunctionIcon source={item.source} />
          </FunctionCell>
        ))}
      </ScrollView>
    </HomeCard>
  );
}
