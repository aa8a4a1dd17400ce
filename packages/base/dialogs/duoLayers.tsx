/*
 * Fits an overlay's content to a foldable's window according to its kind and entry animation, and
 * registers that wrapper with the layer view only when the hardware check passes.
 */
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { DuoInsetGutter, DuoNarrowed } from '../window/duoGutter';
import { isDuoHardware } from '../window/duoHardware';
import { setLayerWrapper } from './LayerView';
import type { Layer } from './layers';

export const DUO_MASK_COLOR = '#0000007F';
export const DUO_DRAWER_STRIP_COLOR = '#ffffff';

/** Keeps modals and drawers inside a foldable's gutters. Bottom sheets span the whole width. */
export function wrapDuoSibling(
  content: ReactElement,
  { kind, animationIn, containerStyle }: Layer,
): ReactElement {
  if (kind === 'notice') return content;
  if (animationIn === 'slideInUp') {
    return (
      <DuoNarrowed left={0} right={0}>
        {content}
      </DuoNarrowed>
    );
  }
  // The style may be an array, as `slideModal` passes it, so it is flattened before its background
  // is read. Without a background, the default mask colour applies.
  const mask = StyleSheet.flatten(containerStyle)?.backgroundColor ?? DUO_MASK_COLOR;
  return (
    <DuoInsetGutter absolute clip stripColor={animationIn === 'slideInRight' ? DUO_DRAWER_STRIP_COLOR : mask}>
      {content}
    </DuoInsetGutter>
  );
}

export function installDuoSiblingWrapper(): boolean {
  if (isDuoHardware()) setLayerWrapper(wrapDuoSibling);
  return isDuoHardware();
}
