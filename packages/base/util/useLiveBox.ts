import { type IObservableValue, observable, runInAction } from 'mobx';
import { useLayoutEffect, useState } from 'react';

/**
 * An observable box with the latest value, for dialog or sheet content that is rendered outside the
 * component's tree.
 */
export function useLiveBox<Value>(value: Value): IObservableValue<Value> {
  const [box] = useState(() => observable.box(value, { deep: false }));
  useLayoutEffect(() => runInAction(() => box.set(value)));
  return box;
}
