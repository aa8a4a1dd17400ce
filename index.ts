// Order matters: each step may depend on the previous ones.
import 'reflect-metadata';
import './src/app/start-up/texts';
import './src/app/start-up/gestures';
import './src/app/start-up/keyboard';
import './src/app/start-up/log';
import './src/app/start-up/failedOperations';
import './src/app/start-up/dates';
import './src/app/start-up/uncaughtErrors';
import './src/app/start-up/warnings';
import './src/app/start-up/foldables';
import './src/app/start-up/catalogues';
import './src/app/start-up/preloadedPages';
import '@client/platform/sample-devices';
import { registerRootComponent } from 'expo';
import { AppContainer } from './src/app/AppContainer';

// Imports are evaluated before this call, in the order they are written, so every start-up module
// above has run by the time the root component is registered. A step moved into this module's body
// would run after them all.
registerRootComponent(AppContainer);
