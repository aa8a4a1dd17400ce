import type { RefObject } from 'react';
import type { View } from 'react-native';
import type { PhotoMoves } from './usePhotoPager';

/** A no-op on touch devices. */
export function useMouseAndKeys(_frame: RefObject<View | null>, _moves: PhotoMoves) {}
