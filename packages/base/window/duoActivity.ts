import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { isDuoHardware } from './duoHardware';

interface FocusEvents {
  addListener?(type: 'blur' | 'focus', listener: () => void): () => void;
}

export function useTabActive(): boolean {
  return useIsFocused();
}

const useAlways = () => true;

/** Whether the caller's tab is the visible one. Foldable phones keep every tab mounted. */
export function useDuoTabActive(): boolean {
  const useActive = isDuoHardware() ? useTabActive : useAlways;
  return useActive();
}

/** Whether the page that owns the given navigation is the visible one; always true on other devices. */
export function useDuoHostPageActive(navigation?: FocusEvents): boolean {
  const [active, setActive] = useState(true);
  useEffect(() => {
    if (!isDuoHardware() || !navigation?.addListener) return;
    const stopBlur = navigation.addListener('blur', () => setActive(false));
    const stopFocus = navigation.addListener('focus', () => setActive(true));
    return () => {
      stopBlur();
      stopFocus();
    };
  }, [navigation]);
  return active;
}
