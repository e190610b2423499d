#pragma once

#include <functional>

#include "Main/Play/ScriptWords.h"

namespace Engine {
class Application;
}

namespace Varnholt {

class Host;

// What the commands of a script act on.
struct ScriptPlayer {
  Engine::Application& Game;
  Host* Device = nullptr;
  bool WantsPictures = false;
};

// Is called before each frame until it says that it is done. Throws when it cannot be done.
using ScriptStep = std::function<bool()>;

// Throws when the words are no command.
ScriptStep MakeScriptStep(ScriptWords& words, ScriptPlayer& player);

// The handlers of the commands. Each reads its words at once and does its work later.
namespace ScriptCommands {

ScriptStep Until(ScriptWords& words, ScriptPlayer& player);
ScriptStep Wait(ScriptWords& words, ScriptPlayer& player);
ScriptStep Frames(ScriptWords& words, ScriptPlayer& player);
ScriptStep Clock(ScriptWords& words, ScriptPlayer& player);
ScriptStep Network(ScriptWords& words, ScriptPlayer& player);
ScriptStep Pause(ScriptWords& words, ScriptPlayer& player);
ScriptStep Resume(ScriptWords& words, ScriptPlayer& player);
ScriptStep Zoom(ScriptWords& words, ScriptPlayer& player);
ScriptStep Screenshot(ScriptWords& words, ScriptPlayer& player);
ScriptStep Look(ScriptWords& words, ScriptPlayer& player);
ScriptStep Film(ScriptWords& words, ScriptPlayer& player);
ScriptStep Measure(ScriptWords& words, ScriptPlayer& player);
ScriptStep Restart(ScriptWords& words, ScriptPlayer& player);
ScriptStep Quit(ScriptWords& words, ScriptPlayer& player);
ScriptStep Kill(ScriptWords& words, ScriptPlayer& player);

ScriptStep Stick(ScriptWords& words, ScriptPlayer& player);
ScriptStep Walk(ScriptWords& words, ScriptPlayer& player);
ScriptStep Open(ScriptWords& words, ScriptPlayer& player);
ScriptStep Fetch(ScriptWords& words, ScriptPlayer& player);
ScriptStep Improve(ScriptWords& words, ScriptPlayer& player);
ScriptStep Quest(ScriptWords& words, ScriptPlayer& player);
ScriptStep Fight(ScriptWords& words, ScriptPlayer& player);
ScriptStep Touch(ScriptWords& words, ScriptPlayer& player);
ScriptStep Tap(ScriptWords& words, ScriptPlayer& player);
ScriptStep Expect(ScriptWords& words, ScriptPlayer& player);

ScriptStep Close(ScriptWords& words, ScriptPlayer& player);

ScriptStep Service(ScriptWords& words, ScriptPlayer& player);
ScriptStep Cheat(ScriptWords& words, ScriptPlayer& player);

ScriptStep Dump(ScriptWords& words, ScriptPlayer& player);
ScriptStep Tree(ScriptWords& words, ScriptPlayer& player);

}  // namespace ScriptCommands
}  // namespace Varnholt
