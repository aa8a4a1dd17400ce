import { documentOps } from '@client/contract/documents';
import { answer } from '../core/answer';

export const documentAnswers = [
  // Shared bills are drawn when they are asked for.
  answer(documentOps.sharePreview, () => ({})),
  answer(documentOps.sharePdf, ({ target }, { origin }) => ({
    pdfUrl: `${origin}/doc/pdf?target=${encodeURIComponent(target)}`,
  })),
];
