// A page has only its ordinary timers.
export { startBackgroundTimer } from './simulator';
