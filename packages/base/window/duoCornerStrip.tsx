/*
 * Carries a colour from the focused screen up to a provider, which hands it to the readers below.
 * A screen claims the strip under its own number on focus and gives it up on blur or unmount. The
 * provider holds one claim, and a newer one replaces it. Setter and value have separate contexts,
 * so a new colour does not by itself render the screens that only set one.
 */
import { useFocusEffect } from '@react-navigation/native';
import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useMemo,
  useRef,
  useState,
} from 'react';
import { duoLog } from './duoLog';

interface CornerClaim {
  owner: number;
  color: string;
}

interface CornerStrip {
  set(owner: number, color: string): void;
  clear(owner: number): void;
}

/**
 * Null outside a provider or while it is disabled; setting a colour then does nothing.
 */
export const DuoCornerStripColorContext = createContext<CornerStrip | null>(null);
export const DuoCornerStripValueContext = createContext<string | null>(null);

let owners = 0;

export function logCornerStrip(text: string): void {
  duoLog(text);
}

/** Lets the focused screen colour the strip under the status corner of a foldable phone. */
export function DuoCornerStripProvider({ enabled, children }: PropsWithChildren<{ enabled: boolean }>) {
  const [claim, setClaim] = useState<CornerClaim>();
  // Mirrors the claim, since `clear` is created once and would otherwise see only the first
  // render's state.
  const current = useRef<CornerClaim>(undefined);

  const strip = useMemo<CornerStrip>(() => {
    const change = (next?: CornerClaim) => {
      current.current = next;
      setClaim(next);
    };
    return {
      set(owner, color) {
        logCornerStrip(`[DUO] cornerStrip set owner=${owner} color=${color}`);
        change({ owner, color });
      },
      clear(owner) {
        const holder = current.current?.owner;
        logCornerStrip(`[DUO] cornerStrip clear owner=${owner} current=${holder ?? 'none'}`);
        // If screen 2 claims before screen 1 clears, the numbers differ and the colour of 2 stays.
        if (holder === owner) change();
      },
    };
  }, []);

  return (
    <DuoCornerStripColorContext value={enabled ? strip : null}>
      <DuoCornerStripValueContext value={claim?.color ?? null}>{children}</DuoCornerStripValueContext>
    </DuoCornerStripColorContext>
  );
}

/** Sets the strip's colour while the calling screen is focused. The last screen focused wins. */
export function useDuoCornerStripColor(color: string): void {
  const strip = useContext(DuoCornerStripColorContext);
  const [owner] = useState(() => ++owners);
  useFocusEffect(
    useCallback(() => {
      strip?.set(owner, color);
      return () => strip?.clear(owner);
    }, [strip, owner, color]),
  );
}

export function useDuoCornerStripValue(): string | null {
  return useContext(DuoCornerStripValueContext);
}
