import { injectable } from '@client/base/container/storeContainer';
import { PdfExportBaseStore } from './PdfExportBaseStore';

/** The export of the joined statement of a parent customer and its child customers. */
@injectable()
export class CustomerBySuperDetailPdfExportStore extends PdfExportBaseStore {}
