import {
  AverageWindow,
  MultiTypeAverageWindow as Original,
} from '@shopify/flash-list/dist/utils/AverageWindow';

/*
 * Replaces the size that a recycled list expects of its rows before it has measured any. The original expects 200, which
 * is more than most rows have, so the list rendered few of them first and needed several passes for the rest.
 */
const EXPECTED_SIZE = 100;

class MultiTypeAverageWindow extends Original {
  constructor(length) {
    super(length, EXPECTED_SIZE);
  }
}

export { AverageWindow, MultiTypeAverageWindow };
