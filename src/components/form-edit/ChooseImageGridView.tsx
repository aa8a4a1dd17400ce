import { useTranslation } from '@client/base/i18n/localization';
import { KWImage } from '@client/ui/image/KWImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { lazy, type ReactNode, Suspense, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { ImageGridTexts } from './imageGridTexts';
import { offerPhotos } from './offerPhotos';

/** A picture that the document server holds. */
export interface StoredPicture {
  fileId: string;
  uri?: string;
}

export interface ChooseImageGridViewProps<Entry extends object = StoredPicture> {
  /** The width that the columns share. */
  containerWidth: number;
  numberOFCol: number;
  /** Space between pictures and around them. */
  itemMargin?: number;
  /** Several pictures may be picked at once. */
  enableMultiple?: boolean;
  maxNumberOFImage: number;
  /** The stored pictures. When they change, the grid shows them anew. */
  initialImages?: readonly Entry[];
  /** Draws an entry in a square of `side`; pictures are drawn without it. */
  renderItem?(entry: Entry | string, index: number, side: number): ReactNode;
  /** Told the whole list after every change: entries as they were given, new pictures as the text of their file. */
  onSelectedChanged?(images: (Entry | string)[]): void;
  onImageItemClick?(entry: Entry | string, index: number): void;
  /** Replaces the choice between camera and album. */
  onOverwriteAddImageClick?(): void;
  /** Pictures can be dragged to another place. */
  sortable?: boolean;
  /** Entries that keep their place meanwhile. */
  fixedItems?: readonly (Entry | string)[];
  textDict?: ImageGridTexts;
  loadingLabelText?: string;
}

/** Enough to read a document on, little enough to send from a market hall. */
const LONGEST_SIDE = 1920;

const ADD = 'add';

/** The side of a picture when so many share a width, with space between and around them. */
const SortableGrid = lazy(async () => ({
  default: (await import('@client/ui/gestures/gestureControls')).SortableGrid,
}));

const sideOf = (width: number, columns: number, margin: number) =>
  Math.floor((width - (columns + 1) * margin) / columns);

const uriOf = (entry: object | string) =>
  typeof entry === 'string' ? entry : (entry as Partial<StoredPicture>).uri;

/** Pictures in columns that the user adds, views, moves and removes. */
export function ChooseImageGridView<Entry extends object = StoredPicture>(
  props: ChooseImageGridViewProps<Entry>,
) {
  const { containerWidth, numberOFCol, itemMargin = 10, maxNumberOFImage, sortable = false } = props;
  const { initialImages = [], fixedItems = [], renderItem, onSelectedChanged } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const given = JSON.stringify(initialImages);
  const [state, setState] = useState<{ given: string; entries: readonly (Entry | string)[] }>({
    given,
    entries: initialImages,
  });
  const entries = state.given === given ? state.entries : initialImages;
  const side = sideOf(containerWidth, numberOFCol, itemMargin);
  const room = maxNumberOFImage - entries.length;

  function change(next: (Entry | string)[]) {
    setState({ given, entries: next });
    onSelectedChanged?.(next);
  }

  const add = () =>
    offerPhotos({
      limit: props.enableMultiple ? room : 1,
      side: { camera: LONGEST_SIDE, album: LONGEST_SIDE },
      texts: props.textDict,
      loadingText: props.loadingLabelText,
      onPicked: (files) => change([...entries, ...files]),
    });

  const drawEntry = (entry: Entry | string, index: number) => (
    <View style={{ width: side, height: side }}>
      <Pressable
        accessibilityRole="imagebutton"
        style={styles.picture}
        onPress={() => props.onImageItemClick?.(entry, index)}
      >
        {/* A browser would take a picture that is dragged with the mouse out of the page. */}
        <View pointerEvents="none" style={styles.picture}>
          {renderItem?.(entry, index, side) ?? <KWImage source={uriOf(entry)} style={styles.picture} />}
        </View>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('delete')}
        style={styles.remove}
        onPress={() => change(entries.filter((_, at) => at !== index))}
        testID={`remove_picture_${index}`}
      >
        <View style={styles.cross}>
          <IconFont name="close" size={14} color="#ffffff" />
        </View>
      </Pressable>
    </View>
  );

  const addTile = (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('add').trim()}
      style={({ pressed }) => [styles.add, { width: side, height: side }, pressed && styles.pressed]}
      onPress={() => (props.onOverwriteAddImageClick ?? add)()}
      testID="add_picture"
    >
      <IconFont name="add" size={28} color={colors.secondaryInfoColor} />
    </Pressable>
  );

  // The add tile is an entry of the grid, so that it follows the last picture.
  const cells = [...entries.map((_, index) => String(index)), ...(room > 0 ? [ADD] : [])];
  const drawCell = (cell: string) =>
    cell === ADD ? addTile : drawEntry(entries[Number(cell)]!, Number(cell));
  const isFixed = (cell: string) => cell === ADD || fixedItems.includes(entries[Number(cell)]!);

  const grid = (
    <View style={[styles.grid, { gap: itemMargin }]}>
      {cells.map((cell) => (
        <View key={cell}>{drawCell(cell)}</View>
      ))}
    </View>
  );
  return (
    <View style={{ width: containerWidth, padding: itemMargin }}>
      {sortable ? (
        <Suspense fallback={grid}>
          <SortableGrid
            key={entries.map(uriOf).join()}
            cells={cells}
            columns={numberOFCol}
            gap={itemMargin}
            isFixed={isFixed}
            renderCell={drawCell}
            onSorted={(sorted) =>
              change(sorted.filter((cell) => cell !== ADD).map((cell) => entries[Number(cell)]!))
            }
          />
        </Suspense>
      ) : (
        grid
      )}
    </View>
  );
}

const getStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap' },
    picture: { flex: 1, borderRadius: radius.radiusXs, overflow: 'hidden' },
    // As large as a finger; only its corner is drawn.
    remove: { position: 'absolute', top: 0, right: 0, width: 44, height: 44, alignItems: 'flex-end' },
    cross: {
      margin: 4,
      width: 22,
      height: 22,
      borderRadius: 11,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: 'rgba(0,0,0,0.55)',
    },
    add: {
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderStyle: 'dashed',
      borderColor: colors.borderColor,
      borderRadius: radius.radiusXs,
    },
    pressed: { opacity: 0.6 },
  });
