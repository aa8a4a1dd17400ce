import { type Dispatch, useState } from 'react';

/** A component's own value that starts as what its owner gives, and becomes that again whenever it changes. */
export function useFollowingState<Value>(given: Value): [Value, Dispatch<Value>] {
  const [state, setState] = useState({ given, value: given });
  if (state.given !== given) setState({ given, value: given });
  return [state.given === given ? state.value : given, (value) => setState({ given, value })];
}
