/*
 * Turns the content of a print task into one command for the printer. Bill XML is parsed, its
 * pictures and specially drawn rows are prepared, and the resulting writes are joined in order;
 * base64 commands pass through, and other content is treated as CPCL label text. Whatever goes
 * wrong on the way reaches the caller as the same user-facing error.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { PrinterModelId } from '@client/contract/printers';
import { CPCL } from './commands/CPCL';
import { type Command, concat } from './commands/PrinterCommandSvc';
import { LogoType, TcpContentType } from './constants';
import { PrintError } from './PrintError';
import { describeError, PrintLogUtl } from './PrintLogUtl';
import { billWrites, pictureUrls } from './template/billWrites';
import { loadPictures } from './template/getImageCommand';
import { drawLabelTexts, drawRows } from './template/missingCharacters';
import { _parseXml } from './template/parseXml';

async function billCommand(
  xml: string,
  model: PrinterModelId | undefined,
  logoType: LogoType,
): Promise<Command> {
  const main = _parseXml(xml);
  const pictures = await loadPictures(pictureUrls(main), { id: model }, logoType);
  const drawnRows = await drawRows(main, model);
  return concat(billWrites(main, { pictures, drawnRows }).map(({ command }) => command));
}

export const PrinterParseSvc = {
  /** The commands that print a task's content. Rejects with a message for the user if the content is damaged. */
  async parse(
    content: string,
    contentType: TcpContentType,
    model?: PrinterModelId,
    logoType = LogoType.stored,
  ): Promise<Command> {
    try {
      // The `await` matters: without it, a rejection of `billCommand` would bypass the `catch`
      // below and reach the user untranslated.
      if (contentType === TcpContentType.bill) return await billCommand(content, model, logoType);
      // Decoding checks that the content is base64.
      if (contentType === TcpContentType.base64Cmd) return concat([content]);
      return CPCL.document(await drawLabelTexts(content, model));
    } catch (error) {
      // The cause is kept only in this log line; the error thrown next has neither the cause nor a
      // code.
      PrintLogUtl.e(`打印数据解析失败 ${describeError(error)}`);
      throw new PrintError(i18n.t('_print.sdk.brokenTemplate'));
    }
  },
};
