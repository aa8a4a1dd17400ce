import { type IObservableValue, observable, runInAction } from 'mobx';
import { useLayoutEffect, useState } from 'react';

/** What a component shows in a dialog or sheet, which stands outside its tree: always the latest value. */
export function useLiveBox<Value>(value: Value): IObservableValue<Value> {
  const [box] = useState(() => observable.box(value, { deep: false }));
  useLayoutEffect(() => runInAction(() => box.set(value)));
  return box;
}
