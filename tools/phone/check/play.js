// Plays a script with the page's own program, without a page:
//
//   node tools/phone/check/play.js build/phone tools/story.play
const fs = require('fs');
const path = require('path');
const vm = require('vm');

const [build, script, ...more] = process.argv.slice(2);
const program = path.resolve(build, 'varnholt.js');

globalThis.require = require;
globalThis.__dirname = path.dirname(program);
globalThis.__filename = program;
globalThis.Module = {
  arguments: ['--headless', '--data-dir', '/save', '--play', '/script', ...more],
  preRun: [() => Module.FS.writeFile('/script', fs.readFileSync(script))],
  locateFile: (name) => path.resolve(build, name),
};
vm.runInThisContext(fs.readFileSync(program, 'utf8'), program);
