// Downloads the game and starts it. `game` stands above: its version, files, size and texts.

// What the game's own script finds when it begins.
const Module = window.Module = {
  canvas: element('game'),
  arguments: ['--data-dir', '/save'],

  // The game has drawn its first frame.
  onShown() {
    element('loading').classList.add('gone');
    keepForNextStart();
  },

  // The game has crashed. Crash services hear only of errors that nobody catches.
  onFailure(reason) {
    tellCrash(reason);
    setTimeout(() => { throw reason; });
  },

  // The player wants the latest version, and gets this one if there is none.
  update() {
    memory?.removeItem('leftVersion');
    loadLatestPage().catch(console.warn).then(isOnItsWay => isOnItsWay || location.reload());
  },

  // The browser has not given the save for a long time, or gives it after all.
  onSaveLate(isLate) {
    if (isLate) return showMessage(texts.error, texts.save_late, texts.try_again_button, () => location.reload());
    element('message').hidden = true;
  },

  // A browser may load the page in the background, and the player may look at something else.
  async untilSeen() {
    while (document.hidden) {
      await new Promise(look => document.addEventListener('visibilitychange', look, {once: true}));
    }
  },

  // Another page plays with the same save.
  onSaveTaken: () => showMessage(texts.warning, texts.save_taken, texts.play_here, () => location.reload()),
};

function tellCrash(reason) {
  showMessage(texts.error, texts.crashed, texts.continue, () => location.reload());
  // So that the makers can read it in a player's screenshot.
  const details = document.createElement('small');
  details.textContent = reason;
  element('text').append(details);
}

// Ends with the player's touch on the button.
function ask(title, text, button) {
  return new Promise(answered => showMessage(title, text, button, answered));
}

// The game's own loading screen fills the rest of the bar.
const SHARE_OF_BAR = 0.5;

// In seconds. A download that brings nothing for so long is not slow, but lost.
const PATIENCE = 20;

// Gives the compiled program and the game's content.
async function download() {
  const stop = new AbortController();
  let loaded = 0;
  let silence = 0;
  // Only the time in sight counts: a phone may leave a page that rests without a network.
  const clock = setInterval(() => {
    if (!document.hidden && ++silence === PATIENCE) stop.abort();
  }, 1000);
  const goOn = bytes => {
    silence = 0;
    loaded += bytes;
    element('progress').hidden = false;
    element('progress').style.setProperty('--share', SHARE_OF_BAR * loaded / game.size);
  };
  const fetchPart = async name => {
    const response = await fetch(game.files[name], {signal: stop.signal});
    // Some hosts send a page in place of a file that they lack.
    const type = response.headers.get('Content-Type') ?? '';
    if (!response.ok || type.startsWith('text/html')) throw new Error(`The host lacks ${response.url}`);
    countBytes(response.clone().body.getReader(), goOn).catch(() => {});
    return response;
  };
  goOn(0);
  try {
    return await Promise.all([
      fetchPart('varnholt.wasm').then(compile),
      fetchPart('varnholt.data').then(response => response.arrayBuffer()),
      // Lies in the browser's cache for run(). Safari never asks again for a script that has failed with the page.
      fetchPart('varnholt.js').then(response => response.text()),
    ]);
  } catch (error) {
    stop.abort();
    throw error;
  } finally {
    clearInterval(clock);
  }
}

async function countBytes(reader, count) {
  for (;;) {
    const {done, value} = await reader.read();
    if (done) return;
    count(value.length);
  }
}

function compile(response) {
  // Browsers compile while they download, but only what the host calls application/wasm.
  const isNamed = response.headers.get('Content-Type') === 'application/wasm';
  return WebAssembly.compileStreaming(
      isNamed ? response : new Response(response.body, {headers: {'Content-Type': 'application/wasm'}}));
}

function run([program, content]) {
  Module.getPreloadedPackage = () => content;
  Module.instantiateWasm = (imports, receive) => {
    WebAssembly.instantiate(program, imports).then(instance => receive(instance, program)).catch(Module.onFailure);
    return {};
  };
  return new Promise((started, failed) => {
    const script = document.createElement('script');
    script.src = game.files['varnholt.js'];
    script.onload = started;
    script.onerror = failed;
    document.body.append(script);
  });
}

// An iPhone deletes what a tab has stored after a week without a visit, but not what belongs to an installed game.
async function adviseInstalling() {
  const isTabOfIPhone = navigator.standalone === false && navigator.maxTouchPoints > 0;
  if (!isTabOfIPhone || memory?.getItem('playsInTab')) return;
  const text = texts.install.replace('{0}', element('share').innerHTML.trim());
  await ask(texts.warning, text, texts.play_here);
  remember('playsInTab', true);
}

// Where the host allows it, the game is kept, and starts without a network. Elsewhere the browser looks whether its copy
// of the page is still the latest one. An app has it all.
function keepForNextStart() {
  if (window.app) return;
  const isKept = navigator.serviceWorker ? navigator.serviceWorker.register('service-worker.js') :
                                           fetch(location.href, {cache: 'no-cache'});
  isKept.catch(console.warn);
}

// A page out of an old cache asks for files that the host no longer has. Gives whether the latest one is on its way.
async function loadLatestPage() {
  const answer = await fetch(location.href, {cache: 'reload', signal: AbortSignal.timeout?.(1000 * PATIENCE)});
  const isLatest = !answer.ok || (await answer.text()).includes(game.version);
  // A stubborn cache may bring this one again.
  if (isLatest || memory?.getItem('leftVersion') === game.version) return false;
  remember('leftVersion', game.version);
  await (await navigator.serviceWorker?.getRegistration())?.unregister();
  location.reload();
  return true;
}

// Whether the player has looked at something else since the download began.
let hasRested = document.hidden;
document.addEventListener('visibilitychange', () => hasRested = true);

async function start() {
  let parts = download();
  parts.catch(() => {});  // A failure is told below, after the advice.
  await adviseInstalling();
  for (;;) {
    try {
      return await run(await parts);
    } catch (error) {
      console.warn(error);
      // Phones cut the download of a page that rests. It begins anew when the player is back.
      if (hasRested) {
        await Module.untilSeen();
        hasRested = false;
        parts = download();
        continue;
      }
      // A host that does not answer need not be asked again.
      if (error.name !== 'AbortError' && await loadLatestPage().catch(() => false)) return;
      await ask(texts.no_internet_title, texts.no_internet_description, texts.try_again_button);
      memory?.removeItem('leftVersion');
      parts = download();
    }
  }
}

// Some apps add scripts of their own to a page, whose errors do not end the game.
addEventListener('error', ({error, filename}) => {
  // Browsers do not agree on the file that the compiled program comes from.
  const isOfProgram = error instanceof WebAssembly.RuntimeError || error instanceof WebAssembly.Exception;
  if (!isOfProgram && !Object.values(game.files).some(name => filename.endsWith(name))) return;
  Module.stop?.();
  tellCrash(error);
});
if (isSupported) start();
