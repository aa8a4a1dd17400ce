import { useSyncExternalStore } from 'react';
import { LayerView } from './LayerView';
import { layers } from './layers';
import { ToastView } from './ToastView';

/** Draws everything that lies above the screens. The root mounts it once, after them. */
export function DialogHost() {
  const open = useSyncExternalStore(layers.subscribe, layers.getSnapshot);
  return (
    <>
      {open.map((layer) => (
        <LayerView key={layer.id} layer={layer} />
      ))}
      <ToastView />
    </>
  );
}
