/*
 * Offers the list and like operations of the messages as request functions from one shared
 * instance.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { messageOps } from '@client/contract/messages';

@singleton()
export class MessageApi {
  readonly fetchMessages = sender(messageOps.list);
  readonly addLike = sender(messageOps.like);
}
