import { documentOps } from '@client/contract/documents';
import { answer } from '../core/answer';

export const documentAnswers = [
  // A no-op: share previews are rendered on request.
  answer(documentOps.sharePreview, () => ({})),
];
