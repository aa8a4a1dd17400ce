const { default: Sequencer } = require('@jest/test-sequencer');

const LONG = /everyRoute|android|dayInThe|billFaults|doublePress/;

/** Without timings from an earlier run, Jest starts the largest files first. The longest tests here have small files. */
module.exports = class LongestFirst extends Sequencer {
  async sort(tests) {
    const sorted = await super.sort(tests);
    return [
      ...sorted.filter(({ path }) => LONG.test(path)),
      ...sorted.filter(({ path }) => !LONG.test(path)),
    ];
  }
};
