import { useParams } from '../flow/useParams';
import { HeaderBar, type HeaderBarProps } from './HeaderBar';
import { useNavigation } from './useNavigation';

interface NavigationHeaderProps extends Omit<HeaderBarProps, 'onBack' | 'onHome'> {
  /** Replaces the back arrow's default action. */
  onLeftItemClick?: () => void;
  /** Shows the back arrow even when there is no page to go back to. */
  alwaysShowBackItem?: boolean;
}

/** The header of the kit's own pages. A `leftItem` replaces the back arrow. */
export function NavigationHeader({ onLeftItemClick, alwaysShowBackItem, ...bar }: NavigationHeaderProps) {
  const navigation = useNavigation();
  const leaveFlow = useParams()?.onBack;
  const goBack = onLeftItemClick ?? (navigation?.canGoBack() ? () => navigation.goBack() : leaveFlow);
  const showsBack = !bar.leftItem && Boolean(goBack || alwaysShowBackItem);
  return <HeaderBar {...bar} onBack={showsBack ? () => goBack?.() : undefined} />;
}
