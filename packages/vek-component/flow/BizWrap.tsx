import type { NavigationAction, Router, StackNavigationState } from '@react-navigation/native';
import { createStackNavigator, type StackNavigationOptions } from '@react-navigation/stack';
import { type ComponentType, type PropsWithChildren, useEffect, useMemo } from 'react';
import { FlowContext, type FlowParams } from './useParams';

export interface FlowRoute {
  name: string;
  // biome-ignore lint/suspicious/noExplicitAny: pages take the navigator's props or none
  component: ComponentType<any>;
  options?: StackNavigationOptions;
}

interface BizWrapProps extends FlowParams {
  routes: readonly FlowRoute[];
  initRoute: string;
}

type Pages = Record<string, object | undefined>;

const Stack = createStackNavigator<Pages>();

/** The stack's state; it also counts how often the user went back from the first page. */
type FlowState = StackNavigationState<Pages> & { leaves?: number };

const isWayBack = ({ type }: NavigationAction) => type === 'GO_BACK' || type === 'POP';

/** Going back from the first page exits the flow. The host decides what happens then. */
const withLeave = <Action extends NavigationAction>(
  original: Router<StackNavigationState<Pages>, Action>,
): Partial<typeof original> => ({
  getStateForAction(state: FlowState, action, options) {
    const next = original.getStateForAction(state, action, options);
    return next ?? (isWayBack(action) ? { ...state, leaves: (state.leaves ?? 0) + 1 } : null);
  },
});

function LeaveWatch({
  leaves,
  onBack,
  children,
}: PropsWithChildren<{ leaves?: number; onBack?: () => void }>) {
  useEffect(() => {
    if (leaves) onBack?.();
  }, [leaves]);
  return children;
}

/** Runs a package's pages in their own stack. Unknown routes are passed to the host. */
export function BizWrap({ bizParams, onBack, routes, initRoute }: BizWrapProps) {
  const flow = useMemo(() => ({ bizParams, onBack }), [bizParams, onBack]);
  return (
    <FlowContext value={flow}>
      <Stack.Navigator
        initialRouteName={initRoute}
        // Without `flex` a page in a browser grows with its content instead of scrolling.
        screenOptions={{ headerShown: false, cardStyle: { flex: 1 } }}
        UNSTABLE_router={onBack && withLeave}
        layout={({ state, children }) => (
          <LeaveWatch leaves={(state as FlowState).leaves} onBack={onBack}>
            {children}
          </LeaveWatch>
        )}
      >
        {routes.map(({ name, component, options }) => (
          <Stack.Screen key={name} name={name} component={component} options={options} />
        ))}
      </Stack.Navigator>
    </FlowContext>
  );
}
