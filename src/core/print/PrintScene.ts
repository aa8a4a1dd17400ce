import { ConfigScene } from '@client/contract/printerConfig';

/** The scenes that warehouse prints list in `scenes`. */
export const PrintScene = {
  eTicket: ConfigScene.ticket,
  express: ConfigScene.express,
  boxLabel: ConfigScene.packageSticker,
} as const;
