import { globSync, readFileSync, writeFileSync } from 'node:fs';

// Adds a first line to the main script that tells browsers to compile the whole script in the background while it
// downloads. Otherwise they compile each function on its first call, and most functions run at every start.
const hint = '//# allFunctionsCalledOnLoad\n';

for (const file of globSync(`${process.argv[2]}/main*.js`)) {
  writeFileSync(file, hint + readFileSync(file, 'utf8'));
}
