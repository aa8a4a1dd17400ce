/*
 * Mounts the assistant's chat and settings screens in one BizWrap flow, which starts with the chat
 * unless the caller names another route and receives onBack and bizParams unchanged.
 */
import { BizWrap } from '@client/vek-component/flow/BizWrap';
import type { AiParams } from './AiParams';
import { AI_CHAT, AI_SETTING } from './aiRoutes';
import { ChatScreen } from './chat/ChatScreen';
import { ConfigScreen } from './settings/ConfigScreen';

const routes = [
  { name: AI_CHAT, component: ChatScreen },
  { name: AI_SETTING, component: ConfigScreen },
];

interface AIProps {
  initRoute?: string;
  onBack(): void;
  bizParams: AiParams;
}

/** The AI assistant with its chat and its settings. */
export function AI({ initRoute = AI_CHAT, ...flow }: AIProps) {
  return <BizWrap {...flow} initRoute={initRoute} routes={routes} />;
}
