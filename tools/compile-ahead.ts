import { globSync, readFileSync, writeFileSync } from 'node:fs';

// Most functions of the main script run at every start. With this first line, browsers that support it compile the
// whole script in the background while it downloads, instead of each function on its first call.
const hint = '//# allFunctionsCalledOnLoad\n';

for (const file of globSync(`${process.argv[2]}/main*.js`)) {
  writeFileSync(file, hint + readFileSync(file, 'utf8'));
}
