import type { RefObject } from 'react';
import type { View } from 'react-native';
import type { PhotoMoves } from './usePhotoPager';

/** Whether a mouse is used, in which case paging needs buttons. */
export const hasMouse = false;

/** A no-op on touch devices. */
export function useMouseAndKeys(_frame: RefObject<View | null>, _moves: PhotoMoves) {}
