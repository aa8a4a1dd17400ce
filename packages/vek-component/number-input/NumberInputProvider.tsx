import { createContext, type PropsWithChildren, useMemo, useState } from 'react';
import type { InputInfo } from './batchCreatInputInfo';

interface InputChain {
  info?: InputInfo;
  /** Names the place of the inputs, for pages that have several lists. */
  position?: string;
  /** The input that is to take the focus; empty for none. */
  nextFocuseKey?: string;
  setNextFocuseKey?(key: string): void;
  /** The keys that have an input. The focus skips the others, such as section headings. */
  mountedKeys?: Set<string>;
}

export const NumberInputContext = createContext<InputChain>({});

/** Lets the `NumberInput`s inside it pass the focus on in the order of `info`. */
export function NumberInputProvider({
  children,
  info,
  position,
}: PropsWithChildren<Pick<InputChain, 'info' | 'position'>>) {
  const [nextFocuseKey, setNextFocuseKey] = useState('');
  const [mountedKeys] = useState(() => new Set<string>());
  const chain = useMemo(
    () => ({ info, position, nextFocuseKey, setNextFocuseKey, mountedKeys }),
    [info, position, nextFocuseKey, mountedKeys],
  );
  return <NumberInputContext value={chain}>{children}</NumberInputContext>;
}
