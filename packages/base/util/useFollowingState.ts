import { type Dispatch, useState } from 'react';

/** Local state that is initialised from `given` and reset whenever `given` changes. */
export function useFollowingState<Value>(given: Value): [Value, Dispatch<Value>] {
  const [state, setState] = useState({ given, value: given });
  if (state.given !== given) setState({ given, value: given });
  return [state.given === given ? state.value : given, (value) => setState({ given, value })];
}
