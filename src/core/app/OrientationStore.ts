import { singleton } from '@client/base/container/storeContainer';
import { observable, runInAction } from 'mobx';
import { Dimensions, type ScaledSize } from 'react-native';

export type Orientation = 'vertical' | 'horizontal';

const orientationOf = ({ width, height }: ScaledSize): Orientation =>
  width > height ? 'horizontal' : 'vertical';

/** One for the run: stores come and go with the sessions. */
const held = observable.box(orientationOf(Dimensions.get('window')));
Dimensions.addEventListener('change', ({ window }) => runInAction(() => held.set(orientationOf(window))));

/** How the device is held, told by the shape of its window. */
@singleton()
export class OrientationStore {
  get orientation(): Orientation {
    return held.get();
  }
}
