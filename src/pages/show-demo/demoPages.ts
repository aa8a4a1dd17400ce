import type { ComponentType } from 'react';
import { ButtonsDemo } from './ButtonsDemo';
import { HeadersDemo } from './HeadersDemo';
import { OverlaysDemo } from './OverlaysDemo';

/** The pages of the gallery by their name in the address. */
export const demoPages: Record<string, ComponentType> = {
  buttons: ButtonsDemo,
  headers: HeadersDemo,
  overlays: OverlaysDemo,
};
