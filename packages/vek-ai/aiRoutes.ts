/**
 * Route names shared by the route table and the navigating buttons.
 */
export const AI_CHAT = 'vek-ai-chat';
export const AI_SETTING = 'vek-ai-setting';
