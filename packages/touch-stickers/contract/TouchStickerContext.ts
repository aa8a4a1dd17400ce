/*
 * Carries the host's config and services to the package's components, with defaults for use
 * outside a provider.
 */
import type { ComponentType } from 'react';
import { createContext } from 'react';
import { Image, type ImageProps } from 'react-native';
import { DefaultConfig } from './Config';

/** Services that the host lends to the package. */
export interface HostServices {
  /** Shows pictures. */
  ImageClz: ComponentType<Pick<ImageProps, 'source' | 'style'>>;
  Alert: { alert(dialog: { title: string; message: string }): void };
  Toast: { loading(): void; dismiss(): void };
}

export interface TouchStickerContextValue {
  config: DefaultConfig;
  other: HostServices;
}

/**
 * Dialogs and toasts do nothing here, so callers need no check for a host.
 */
export const defaultOther: HostServices = {
  ImageClz: Image,
  Alert: { alert() {} },
  Toast: { loading() {}, dismiss() {} },
};

/**
 * This config is made once, when the module loads, and shared by all readers without a provider.
 */
export const TouchStickerContext = createContext<TouchStickerContextValue>({
  config: new DefaultConfig(),
  other: defaultOther,
});
