#pragma once

#include <map>

#include "Configs/Dialogs/DialogsConfig.h"
#include "Engine/Assets/AssetRef.h"

namespace Engine {
struct Sprite;
}

namespace Varnholt::Common {

// How those who talk in dialogues are shown.
struct CharacterSettings {
  static const Engine::Record& Description();

  Engine::AssetRef<Engine::Sprite> Avatar;
  // Speaks from the other side.
  bool IsHero = false;
};
struct CharactersSettings {
  static const Engine::Record& Description();

  std::map<DialogCharacterType, Common::CharacterSettings> CharacterSettings;

  // Throws when there are none.
  const Common::CharacterSettings& GetCharacterSettings(DialogCharacterType character) const;
};

}  // namespace Varnholt::Common
