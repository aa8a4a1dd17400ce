// Installs the loader of lazy modules.
import 'expo';
import { preloadTexts } from '@client/base/i18n/i18n';

// The texts are fetched while the rest of the entry chunk runs.
preloadTexts();
