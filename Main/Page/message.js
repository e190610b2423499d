// Words and messages. Written for old browsers: one that cannot run the game cannot read page.js either.

// Some players let no page remember anything.
var memory = (function () {
  try {
    return window.localStorage;
  } catch (error) {
    return null;
  }
})();

// A full phone refuses to remember anything, and the game goes on all the same.
function remember(key, value) {
  try {
    memory.setItem(key, value);
  } catch (error) {
    console.warn(error);
  }
}

var language = (function () {
  // The game's own setting comes before the phone's.
  var wanted = [memory && memory.getItem('language')].concat(navigator.languages || navigator.language);
  for (var i = 0; i < wanted.length; ++i) {
    if (game.texts[wanted[i]]) return wanted[i];
    // Who speaks it elsewhere understands it, too.
    for (var code in game.texts) if (code.split('-')[0] === String(wanted[i]).split('-')[0]) return code;
  }
  // As in the game, the first language is for everybody else.
  return Object.keys(game.texts)[0];
})();
var texts = game.texts[language];
// The app that holds the page leaves it to another one to show it.
if (window.app) texts.old_browser = texts.old_browser_app.replace('{0}', app.browserName());
document.documentElement.lang = language;

function element(id) {
  return document.getElementById(id);
}

element('word').textContent = texts.loading;

// Without `answer` there is no button.
function showMessage(title, text, answer, answered) {
  element('title').textContent = title;
  element('text').innerHTML = text;
  element('answer').textContent = answer;
  element('answer').hidden = !answer;
  element('answer').onclick = function () {
    element('message').hidden = true;
    answered();
  };
  element('message').hidden = false;
}

// The bytes are a module with nothing but a try block.
var isNewEnough = !!window.WebGL2RenderingContext && !!window.WebAssembly && !!WebAssembly.compileStreaming &&
    WebAssembly.validate(new Uint8Array([
      0, 97, 115, 109, 1, 0, 0, 0, 1, 4, 1, 96, 0, 0, 3, 2, 1, 0, 10, 8, 1, 6, 0, 6, 64, 25, 11, 11]));

// A browser that knows WebGL 2 still refuses it where the graphics card or its driver is not good enough.
function canDraw() {
  var context = document.createElement('canvas').getContext('webgl2');
  if (!context) return false;
  // A page may only have a few contexts, so this one is given back.
  var card = context.getExtension('WEBGL_lose_context');
  if (card) card.loseContext();
  return true;
}

var isSupported = isNewEnough && canDraw();
if (!isNewEnough) {
  showMessage(texts.error, texts.old_browser);
} else if (!isSupported) {
  // After two crashes of the graphics card's driver, a browser refuses it for two minutes.
  showMessage(texts.error, texts.no_graphics, texts.try_again_button, function () { location.reload(); });
}
