import { CHAT_APP_SUCCESS, type ChatApp, type ChatAppAnswer } from './types';

/** A phone with the chat app; a test sets who uses it. */
class ChatAppSimulator implements ChatApp {
  installed = true;
  answer: ChatAppAnswer = {
    code: CHAT_APP_SUCCESS,
    user: { unionid: 'union-1', openid: 'open-1', name: 'Anna' },
  };

  isInstalled = async () => this.installed;
  authorise = async () => this.answer;
}

export const chatApp = new ChatAppSimulator();
