import { action, computed, makeObservable, observable } from 'mobx';
import { createContext, useContext } from 'react';
import type { KeyboardProps } from './Keyboard';

/** An input that types through the app-wide keyboard bar. */
export interface KeyboardOwner {
  keyboardProps: KeyboardProps;
  /** The user touches something else. The bar stays up. */
  onTouchOutside(): void;
  /** The input no longer owns the bar. */
  onRelease(): void;
}

/** Which input owns the app-wide keyboard bar. */
export class KeyboardState {
  @observable.ref owner?: KeyboardOwner;

  constructor() {
    makeObservable(this);
  }

  get currentKeyboardProps(): KeyboardProps | undefined {
    return this.owner?.keyboardProps;
  }

  @computed get isOpen(): boolean {
    return this.owner !== undefined;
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
