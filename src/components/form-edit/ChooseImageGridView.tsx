import { useTranslation } from '@client/base/i18n/localization';
import { KWImage } from '@client/ui/image/KWImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { lazy, type ReactNode, Suspense, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { ImageGridTexts } from './imageGridTexts';
import { LONGEST_SIDE, offerPhotos } from './offerPhotos';
import { RemovePictureButton } from './RemovePictureButton';

/** An image stored on the document server. */
export interface StoredPicture {
  fileId: string;
  uri?: string;
}

export interface ChooseImageGridViewProps<Entry extends object = StoredPicture> {
  /** The width that the columns share. */
  containerWidth: number;
  numberOFCol: number;
  /** Space between and around the images. */
  itemMargin?: number;
  /** Allows picking several images at once. */
  enableMultiple?: boolean;
  maxNumberOFImage: number;
  /** The stored images. The grid resets when they change. */
  initialImages?: readonly Entry[];
  /** Renders an entry in a square of `side`. Not needed for images. */
  renderItem?(entry: Entry | string, index: number, side: number): ReactNode;
  /** Called with the whole list after every change: existing entries unchanged, new images as file URIs. */
  onSelectedChanged?(images: (Entry | string)[]): void;
  onImageItemClick?(entry: Entry | string, index: number): void;
  /** Replaces the choice between camera and album. */
  onOverwriteAddImageClick?(): void;
  /** Allows reordering by dragging. */
  sortable?: boolean;
  /** Entries that cannot be reordered. */
  fixedItems?: readonly (Entry | string)[];
  /** Entries without a delete button. */
  keptItems?: readonly (Entry | string)[];
  /** Identifies an entry whose URI can change. */
  keyOf?(entry: Entry | string): string;
  textDict?: ImageGridTexts;
  loadingLabelText?: string;
}

const ADD = 'add';

const SortableGrid = lazy(async () => ({
  default: (await import('@client/vek-component/gestures/gestureControls')).SortableGrid,
}));

const sideOf = (width: number, columns: number, margin: number) =>
  Math.floor((width - (columns + 1) * margin) / columns);

const uriOf = (entry: object | string) =>
  typeof entry === 'string' ? entry : (entry as Partial<StoredPicture>).uri;

/** A grid of images that the user can add, view, reorder and remove. */
export function ChooseImageGridView<Entry extends object = StoredPicture>(
  props: ChooseImageGridViewProps<Entry>,
) {
  const { containerWidth, numberOFCol, itemMargin = 10, maxNumberOFImage, sortable = false } = props;
  const {
    initialImages = [],
    fixedItems = [],
    keptItems = [],
    keyOf = uriOf,
    renderItem,
    onSelectedChanged,
  } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const given = JSON.stringify(initialImages);
  const [edit, setEdit] = useState<{ given: string; entries: readonly (Entry | string)[] }>();
  if (edit && edit.given !== given) setEdit(undefined);
  const entries = edit?.given === given ? edit.entries : initialImages;
  const side = sideOf(containerWidth, numberOFCol, itemMargin);
  const room = maxNumberOFImage - entries.length;

  function change(next: (Entry | string)[]) {
    setEdit({ given, entries: next });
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
        testID={`picture_${index}`}
        style={styles.picture}
        onPress={() => props.onImageItemClick?.(entry, index)}
      >
        {/* Prevents the browser's native image dragging. */}
        <View pointerEvents="none" style={styles.picture}>
          {renderItem?.(entry, index, side) ?? <KWImage source={uriOf(entry)} style={styles.picture} />}
        </View>
      </Pressable>
      {!keptItems.includes(entry) && (
        <RemovePictureButton
          onPress={() => change(entries.filter((_, at) => at !== index))}
          testID={`remove_picture_${index}`}
        />
      )}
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

  // The add tile is a grid cell, so that it follows the last image.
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
      {sortable && entries.length > 1 ? (
        <Suspense fallback={grid}>
          <SortableGrid
            key={entries.map(keyOf).join()}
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
