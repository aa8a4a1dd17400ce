import { container } from '@client/base/container/storeContainer';
import { AppStore } from '@/core/app/AppStore';

/** The extended warehouse application has printers of its own. */
export const printSettingsRoute = (): 'PrintTemplateScreen' | 'VAVUzo_PrintTemplateScreen' =>
  container.resolve(AppStore).isVavUzo ? 'VAVUzo_PrintTemplateScreen' : 'PrintTemplateScreen';
