import { singleton } from '@client/base/container/storeContainer';
import { observable, runInAction } from 'mobx';
import { Dimensions, type ScaledSize } from 'react-native';

export type Orientation = 'vertical' | 'horizontal';

const orientationOf = ({ width, height }: ScaledSize): Orientation =>
  width > height ? 'horizontal' : 'vertical';

/** Module-level, because stores are dropped with each session. */
const held = observable.box(orientationOf(Dimensions.get('window')));
Dimensions.addEventListener('change', ({ window }) => runInAction(() => held.set(orientationOf(window))));

/** The device orientation, derived from the window's dimensions. */
@singleton()
export class OrientationStore {
  get orientation(): Orientation {
    return held.get();
  }
}
