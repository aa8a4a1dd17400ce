import { documentOps } from '@client/contract/documents';
import { answer } from '../core/answer';

export const documentAnswers = [
  answer(documentOps.sharePdf, ({ target }, { origin }) => ({
    pdfUrl: `${origin}/doc/pdf?target=${encodeURIComponent(target)}`,
  })),
];
