// Controls that depend on the gesture and animation libraries. They are loaded lazily as one chunk, because code shared
// by two chunks would end up in the initial web bundle.
export { PhotoStrip } from '../photo-browser/PhotoStrip';
export { ScrollingSortableGrid, SortableGrid } from './SortableGrid';
