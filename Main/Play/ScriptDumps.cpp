#include <fmt/core.h>

#include <cmath>
#include <stdexcept>

#include "App/Common/Entities/DumpWorld.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Engine/Records/JsonValue.h"
#include "Engine/Storage/Files.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/Text.h"
#include "Main/Play/ScriptCommands.h"

namespace Varnholt::ScriptCommands {
namespace {

using Engine::JsonValue;

void Write(const std::string& file, const JsonValue& json) {
  Engine::ReplaceFile(file, Engine::PrintJson(json, Engine::JsonLayout::Indented) + "\n");
}

JsonValue DumpObject(Engine::SceneObject& object) {
  JsonValue dump;
  dump["path"] = object.Path();
  dump["active"] = object.IsActiveInTree();
  if (Engine::Rect* const rect = Engine::Rect::Find(object)) {
    const Engine::Bounds place = rect->OnScreen();
    dump["screen"] = JsonValue::List{std::round(place.Min.x), std::round(place.Min.y),
                                     std::round(place.Size().x), std::round(place.Size().y)};
  } else {
    const glm::vec3 place = object.GetTransform().Position();
    dump["position"] = JsonValue::List{place.x, place.y, place.z};
  }
  if (Engine::Text* const text = object.Find<Engine::Text>()) dump["text"] = text->GetText();
  return dump;
}

}  // namespace

ScriptStep Dump(ScriptWords& words, ScriptPlayer& player) {
  const std::string side = words.Take("client or server");
  if (side != "client" && side != "server")
    throw std::runtime_error("A world is the client's or the server's");
  return [&game = player.Game, name = side == "client" ? "ClientWorld" : "ServerWorld",
          file = words.Take("FILE.json")] {
    Engine::World* const world = game.GetWorlds().Find(name);
    if (!world) throw std::runtime_error(fmt::format("There is no {}", name));
    Write(file, Common::DumpWorld(*world));
    return true;
  };
}

ScriptStep Tree(ScriptWords& words, ScriptPlayer& player) {
  return [&scene = player.Game.GetScene(), file = words.Take("FILE.json")] {
    JsonValue objects = JsonValue::List{};
    for (Engine::SceneObject* const object : scene.Root().Subtree()) objects.Append(DumpObject(*object));
    Common::SpellOutInfinities(objects);
    Write(file, objects);
    return true;
  };
}

}  // namespace Varnholt::ScriptCommands
