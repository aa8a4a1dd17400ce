import { useSyncExternalStore } from 'react';
import { LayerView } from './LayerView';
import { layers } from './layers';
import { ToastView } from './ToastView';

/** Renders all overlays. Mounted once at the root, after the screens. */
export function DialogHost() {
  const open = useSyncExternalStore(layers.subscribe, layers.getSnapshot);
  const topModal = open.findLast(({ kind }) => kind !== 'notice');
  const isQuestionOpen =
    open.findLast(({ kind, leaving }) => kind !== 'notice' && !leaving)?.kind === 'dialog';
  return (
    <>
      {open.map((layer) => (
        <LayerView key={layer.id} layer={layer} isTopModal={layer === topModal} />
      ))}
      <ToastView leavesCentre={isQuestionOpen} />
    </>
  );
}
