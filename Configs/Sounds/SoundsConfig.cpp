#include "Configs/Sounds/SoundsConfig.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(SoundTypeData, SoundType, AudioClipKey, MoreClipKeys, Is2D, Volume, AudioMixerGroup);
DESCRIBE(SoundsConfig, MapSoundsByMapId, SoundsData, ComboSoundPlaybackDelayOffset);

const SoundTypeData* SoundsConfig::GetSoundData(SoundType type, const std::string& soundId) const {
  if (type != SoundType::Background) return FindFirst(SoundsData, &SoundTypeData::SoundType, type);
  auto found = MapSoundsByMapId.find(soundId);
  if (found == MapSoundsByMapId.end()) found = MapSoundsByMapId.find("");
  return found != MapSoundsByMapId.end() ? &found->second : nullptr;
}

}  // namespace Varnholt::Common
