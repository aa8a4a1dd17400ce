// Controls that depend on the gesture and animation libraries. They are loaded lazily as one chunk, because code shared
// by two chunks would end up in the common chunk, which every page waits for.
export { PhotoStrip } from '../photo-browser/PhotoStrip';
export { ScrollingSortableGrid, SortableGrid } from './SortableGrid';
