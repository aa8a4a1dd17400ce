import type { ComponentType } from 'react';
import { LandscapeSplitContainer } from '@/components/split-view/LandscapeSplitContainer';
import { useLandscapeListSplitEnabled } from '@/components/split-view/useLandscapeListSplitEnabled';

/** On a pad, shows a list page beside the page of its open row. */
export const withListSplit = (List: ComponentType) =>
  function SplitList() {
    return (
      <LandscapeSplitContainer enabled={useLandscapeListSplitEnabled()}>
        <List />
      </LandscapeSplitContainer>
    );
  };
