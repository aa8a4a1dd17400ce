import { RenderGuide } from '@client/vek-component/guide/RenderGuide';
import type { Guider } from '@client/vek-component/guide/useNewGuide';
import { useMemo } from 'react';

interface AssistantGuideProps {
  guider: Guider;
  onClose(): void;
}

/** Explains the assistant's button, once. */
export function AssistantGuide({ guider, onClose }: AssistantGuideProps) {
  const closing = useMemo(
    () => ({
      ...guider,
      close() {
        guider.close();
        onClose();
      },
    }),
    [guider, onClose],
  );
  return <RenderGuide guider={closing} />;
}
