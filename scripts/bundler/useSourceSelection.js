/*
 * Replaces the choice of expo-image between several sources of an image. It measures the image in every render, which
 * makes the browser lay out the page each time, and our images have one source.
 */
export default (sources) => (Array.isArray(sources) ? sources[0] : sources) ?? null;
