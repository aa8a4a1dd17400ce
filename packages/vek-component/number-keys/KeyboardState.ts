import type { Box } from '@client/ui/drop-down/placePopup';
import { action, computed, makeObservable, observable } from 'mobx';
import { createContext, useContext } from 'react';
import type { KeyboardProps } from './Keyboard';
import type { Placement } from './placePopover';

/** Where the keys open beside the value that is typed. */
export interface KeyboardPopover {
  measure(place: (anchor: Box) => void): void;
  placement: Placement;
  /** The gap between the value and the keys. */
  offset: number;
}

/** An input that types on the app's number keys. */
export interface KeyboardOwner {
  keyboardProps: KeyboardProps;
  /** Absent: the keys are in the bar at the bottom of the window. */
  popover?: KeyboardPopover;
  /** The user touches something else. */
  onTouchOutside(): void;
  /** Called before the back key closes the keys. */
  onBackKey?(): void;
  /** The input no longer owns the keys. */
  onRelease(): void;
}

/** Which input owns the number keys. */
export class KeyboardState {
  @observable.ref owner?: KeyboardOwner;
  /** The height that the bar covers at the bottom of the window. */
  barHeight = 0;

  constructor() {
    makeObservable(this);
  }

  get currentKeyboardProps(): KeyboardProps | undefined {
    return this.owner?.keyboardProps;
  }

  /** The bar is up. */
  @computed get isOpen(): boolean {
    return this.owner !== undefined && !this.owner.popover;
  }

  @action take(owner: KeyboardOwner | undefined) {
    const former = this.owner;
    this.owner = owner;
    former?.onRelease();
  }

  close() {
    this.take(undefined);
  }
}

export const KeyboardStateContext = createContext(new KeyboardState());

export const useKeyboardState = (): KeyboardState => useContext(KeyboardStateContext);
