#pragma once

#include <map>
#include <string>
#include <vector>

#include "Configs/Sounds/SoundType.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

DESCRIBED_ENUM(AudioMixerGroup, Sounds = 0, Background = 1);

struct SoundTypeData {
  static const Engine::Record& Description();

  Common::SoundType SoundType = Common::SoundType::Background;
  // The key of the sound; empty: the type's name.
  std::string AudioClipKey;
  // Other keys that take turns with this one, so that what is heard all the time does not tire.
  std::vector<std::string> MoreClipKeys;
  // Heard alike from everywhere.
  bool Is2D = false;
  float Volume = 1;
  // Which of the player's switches it obeys. That of a map is always music.
  Common::AudioMixerGroup AudioMixerGroup = Common::AudioMixerGroup::Sounds;
};

struct SoundsConfig {
  static const Engine::Record& Description();

  // The music of each map; that under the empty id is for all others.
  std::map<std::string, SoundTypeData> MapSoundsByMapId;
  // LvlReceive needs none: a new level is shown, but not heard.
  std::vector<SoundTypeData> SoundsData;
  float ComboSoundPlaybackDelayOffset = 0.05f;

  // The sound id is a map's for the background and means nothing else. Null when there is none.
  const SoundTypeData* GetSoundData(SoundType type, const std::string& soundId = "") const;
};

}  // namespace Varnholt::Common
