/*
 * Binds the ticket operations to functions that send them; the camera screen adds tickets, and the
 * task list's store lists, previews and deletes them.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { ticketOps } from '@client/contract/scanInStorage';

/** Photographed purchase tickets, which the service reads. */
@singleton()
export class AIPurchaseApi {
  purOcrTicketAddTask = sender(ticketOps.add);
  purOcrTicketPreview = sender(ticketOps.preview);
  purOcrTicketDelete = sender(ticketOps.remove);
  fetchAIPurchaseTaskList = sender(ticketOps.list);
}
