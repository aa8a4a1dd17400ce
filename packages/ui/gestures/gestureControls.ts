// The controls that stand on the gesture and animation libraries. They are loaded on first use, and in one piece:
// browsers get whatever two such pieces share with their first load.
export { PhotoStrip } from '../photo-browser/PhotoStrip';
export { SortableGrid } from './SortableGrid';
