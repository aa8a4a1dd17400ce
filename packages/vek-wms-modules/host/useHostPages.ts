import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import type { HostPages } from './openLogistics';

/** Opens pages by name: the package's own, and those of the host. */
export function useHostPages(onCallClient?: HostPages['onCallClient']): HostPages {
  const navigation = useNavigation();
  return {
    onCallClient,
    navigation: {
      navigate: (name, params) =>
        (navigation?.navigate as ((...page: unknown[]) => void) | undefined)?.(name, params),
    },
  };
}
