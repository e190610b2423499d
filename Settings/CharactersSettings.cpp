/*
 * Describes how speakers are shown and looks up their settings by character.
 */
#include "Settings/CharactersSettings.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"
#include "Engine/Render/Ui/Sprite.h"

namespace Varnholt::Common {

DESCRIBE(CharacterSettings, Avatar, IsHero);
DESCRIBE(CharactersSettings, CharacterSettings);

const CharacterSettings& CharactersSettings::GetCharacterSettings(DialogCharacterType character) const {
  // The reference points into the map, so it holds only while that entry exists.
  return Need(FindIn(CharacterSettings, character), "Character {} does not have settings", character);
}

}  // namespace Varnholt::Common
