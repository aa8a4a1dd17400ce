const { readFileSync } = require('node:fs');

/** Lets a lazy chunk that holds one JSON file parse it, which takes half as long as evaluating an object literal. */
function parseJsonChunks(serialize) {
  const serializer = async (...input) => {
    const output = await serialize(...input);
    for (const artifact of output.artifacts ?? []) {
      const [file, ...others] = artifact.metadata.modulePaths ?? [];
      if (others.length || !file?.endsWith('.json')) continue;
      artifact.source = artifact.source.replace(
        /^(__d\(function\(.*?\)\{)(\w+)\.exports=.*(\},\d+,\[\]\);)/s,
        (_, head, module, end) => {
          const text = JSON.stringify(readFileSync(file, 'utf8'));
          return `${head}${module}.exports=JSON.parse(${text})${end}`;
        },
      );
    }
    return output;
  };
  return Object.assign(serializer, serialize);
}

module.exports = { parseJsonChunks };
