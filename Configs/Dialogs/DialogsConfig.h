#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Engine/Records/Enum.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

DESCRIBED_ENUM(DialogCharacterType, Captain = 0, Hero = 1, Robot = 2, Indigenous = 3, Chief = 4,
               CaptainHolo = 5, ScientistWoman = 6, ScientistWomanHolo = 7, Settler = 8, BossCorp = 9,
               Agent_Santiago = 10, CapturedScientist = 11, IndustrionBoss = 12, AgentSantiagoHolo = 13,
               Fishman = 14, ZombieBoss = 15, Slug = 16, Robot_Planet3 = 17, ScientistReptiloid = 18,
               Smuggler = 19, AquaGuardReptiloid = 20, FishmanMutant = 21);

// One line of a dialogue.
struct DialogNodeConfig {
  static const Engine::Record& Description();

  DialogCharacterType CharacterType = DialogCharacterType::Captain;
  std::string TextKey;
};

struct DialogConfig {
  static const Engine::Record& Description();

  std::string Id;
  std::vector<DialogNodeConfig> Nodes;
};

struct DialogsConfig {
  static const Engine::Record& Description();

  std::vector<DialogConfig> Dialogs;

  // Null when there is none.
  const DialogConfig* GetDialog(std::string_view id) const;
};

}  // namespace Varnholt::Common
