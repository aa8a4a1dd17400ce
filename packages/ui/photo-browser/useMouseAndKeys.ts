import type { RefObject } from 'react';
import type { View } from 'react-native';
import type { PhotoMoves } from './usePhotoPager';

/** Whether the pages need buttons, because a mouse turns them. */
export const hasMouse = false;

/** Devices are touched. */
export function useMouseAndKeys(_frame: RefObject<View | null>, _moves: PhotoMoves) {}
