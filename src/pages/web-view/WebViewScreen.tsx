/*
 * Turns the parameters of the 'WebView' route into BridgedWebPage's props.
 */
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BridgedWebPage } from './BridgedWebPage';

export const WebViewScreen = ({ route }: ScreenProps<'WebView'>) => <BridgedWebPage {...route.params} />;
