/*
 * Shows photos full screen, either one at a time in a pager or all together in a grid, with a bar
 * and buttons laid over them. `page` is the shared position: the pager and the grid report to it
 * through `turn`, and the title, the selection mark and the mouse buttons follow it. The mouse
 * buttons don't set it themselves but ask the pager to move. Selection lives in the caller's photo
 * objects rather than in state.
 */
import { i18n } from '@client/base/i18n/i18n';
import { useInsets } from '@client/base/window/useInsets';
import { hasMouse } from '@client/platform/mouse';
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { deviceInfoUtil } from '../device/deviceInfoUtil';
import { EText } from '../text/EText';
import { OverlayButton, OverlayMark } from './overlayButtons';
import { PhotoGrid } from './PhotoGrid';
import { PhotoPager } from './PhotoPager';
import type { PhotoMoves } from './usePhotoPager';

export interface BrowserPhoto {
  photo: string;
  /** Mutated when the user selects the photo, so that the caller can export the selection. */
  selected: boolean;
}

export interface PhotoBrowserProps {
  mediaList: readonly BrowserPhoto[];
  /**
   * Counts from 0 and is read only on the first render; later changes have no effect.
   */
  initialIndex?: number;
  /**
   * Receives an index from 0, unlike `customTitle`. Opening a photo from the grid calls it too.
   */
  onTurn?(index: number): void;
  onBack(): void;
  displayTopBar?: boolean;
  /** Replaces the default counter title. `position` is that of the current photo, starting at 1. */
  customTitle?(position: number): ReactNode;
  /**
   * The button also needs `onActionButton`; without that it isn't rendered.
   */
  displayActionButton?: boolean;
  onActionButton?(): void;
  /** Lets the user select photos. */
  displaySelectionButtons?: boolean;
  /** Offers a grid of all photos. */
  enableGrid?: boolean;
  /** Rendered over the photos. */
  children?: ReactNode;
}

/** A full-screen photo viewer with paging and zoom, by touch or mouse. */
export function PhotoBrowser(props: PhotoBrowserProps) {
  const { mediaList: photos, initialIndex = 0, onTurn, onBack, onActionButton } = props;
  const { displayTopBar = true, displayActionButton, displaySelectionButtons, enableGrid } = props;
  const insets = useInsets();
  // Clamps the start to the list: with 5 photos, an index of 9 becomes 4. For an empty list the
  // upper bound is -1, which the outer `Math.max` lifts back to 0.
  const [page, setPage] = useState(Math.max(0, Math.min(initialIndex, photos.length - 1)));
  const [isGrid, setGrid] = useState(false);
  // Selecting mutates a photo in place, which React can't notice. Changing this counter forces the
  // render that shows the new mark.
  const [, redraw] = useState(0);
  // Handed to the pager so that the mouse buttons can call `turnBy` on it. The optional call
  // covers the time when no moves are set.
  const moves = useRef<PhotoMoves>(null);

  // Records a turn that has already happened; it doesn't move the pager.
  function turn(index: number) {
    setPage(index);
    onTurn?.(index);
  }

  function mark(photo: BrowserPhoto) {
    photo.selected = !photo.selected;
    redraw((count) => count + 1);
  }

  // Undefined for an empty list, in which case the selection mark is left out.
  const current = photos[page];
  return (
    <View style={styles.page}>
      {isGrid ? (
        <PhotoGrid
          photos={photos}
          top={insets.top + BAR}
          onMark={displaySelectionButtons ? mark : undefined}
          onOpen={(index) => {
            // The pager isn't mounted while the grid is shown. Setting the page along with leaving
            // the grid makes it mount with the tapped photo as its `initial`.
            turn(index);
            setGrid(false);
          }}
        />
      ) : (
        <PhotoPager photos={photos.map(({ photo }) => photo)} initial={page} onTurn={turn} moves={moves} />
      )}

      {displayTopBar && (
        <View style={[styles.bar, { paddingTop: insets.top }]}>
          <OverlayButton icon="back" label={i18n.t('back')} onPress={onBack} />
          <View style={styles.titleBox}>
            {props.customTitle?.(page + 1) ?? (
              <EText style={[styles.title, { fontSize: 17 * deviceInfoUtil.getUsedRemValue() }]}>
                {`${page + 1} / ${photos.length}`}
              </EText>
            )}
          </View>
          {enableGrid && <OverlayButton icon="grid" label={i18n.t('all')} onPress={() => setGrid(!isGrid)} />}
          {displayActionButton && onActionButton && (
            <OverlayButton icon="export" label={i18n.t('share')} onPress={onActionButton} />
          )}
        </View>
      )}

      {!isGrid && (
        <>
          {props.children}
          {displaySelectionButtons && current && (
            <OverlayMark
              isOn={current.selected}
              style={[styles.mark, { bottom: insets.bottom + 12 }]}
              onPress={() => mark(current)}
            />
          )}
          {hasMouse && page > 0 && (
            <OverlayButton
              icon="back"
              label={i18n.t('_photo.previous')}
              style={[styles.turn, { left: 12 }]}
              onPress={() => moves.current?.turnBy(-1)}
            />
          )}
          {hasMouse && page < photos.length - 1 && (
            <OverlayButton
              icon="open"
              label={i18n.t('_photo.next')}
              style={[styles.turn, { right: 12 }]}
              onPress={() => moves.current?.turnBy(1)}
            />
          )}
        </>
      )}
    </View>
  );
}

/**
 * Space kept for the bar above the grid, added to the top inset: an inset of 20 starts the grid at
 * 64. It is read only while rendering, so its place below the component does no harm.
 */
const BAR = 44;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#000000' },
  bar: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
  titleBox: { flex: 1 },
  title: { color: '#ffffff', fontWeight: '600', fontVariant: ['tabular-nums'] },
  mark: { position: 'absolute', right: 8 },
  turn: { position: 'absolute', top: '50%', borderRadius: 22, backgroundColor: 'rgba(0,0,0,0.4)' },
});
