#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "App/Client/Sounds/AudioSourceView.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Common {
struct SoundsConfig;
struct SoundTypeData;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// Everything that is heard. The id tells apart sounds of one kind, such as those of several workshops; that
// of the background is a map and says which music to play.
//
// 1. There is one music at a time, which comes and goes softly. All other sounds end with their map.
// 2. The sounds of workshops at work go on until they are stopped.
class SoundManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  // Until this is called all is silent. The config must outlive the manager.
  void Init(const Common::SoundsConfig& config);

  // The sound is heard from everywhere alike, or from where the parent is.
  void PlaySound(Common::SoundType type, const std::string& soundId = "",
                 Engine::SceneObject* parent = nullptr);
  // Plays the sound several times, one shortly after the other: so often, or once at each parent.
  void PlaySoundCombo(Common::SoundType type, const std::string& soundId, int count);
  void PlaySoundCombo(Common::SoundType type, const std::string& soundId,
                      const std::vector<Engine::Ref<Engine::SceneObject>>& parents);

  // Stops the sounds with this id, or all of the type.
  void StopSoundsByType(Common::SoundType type, const std::optional<std::string>& soundId = {});
  void StopAllSounds(std::optional<Common::SoundType> except = {});
  bool IsSoundPlaying(Common::SoundType type, const std::string& soundId) const;

  // The player's switches. Sounds that are switched off go on silently.
  void TurnOnSounds() const;
  void TurnOffSounds() const;
  void TurnOnMusic() const;
  void TurnOffMusic() const;

  void Reset() override { StopAllSounds(Common::SoundType::Background); }

 private:
  void Play(const Common::SoundTypeData& data, const std::string& soundId, Engine::SceneObject* parent);
  std::string NextKeyOf(const Common::SoundTypeData& data);
  Engine::AssetRef<Engine::Sound> ClipOf(const Common::SoundTypeData& data);
  void Release(AudioSourceView& view);

  const Common::SoundsConfig* _config = nullptr;
  std::unique_ptr<Engine::SceneObject> _template;
  // The parent of sounds that come from no place of the map.
  Engine::Ref<Engine::SceneObject> _parent;
  // The oldest sound comes first.
  std::vector<Engine::Ref<AudioSourceView>> _active;
  // Clips by their keys. They stay loaded, but of the music only the last piece, because it is large.
  std::unordered_map<std::string, Engine::AssetRef<Engine::Sound>> _clips;
  std::string _music;
  // How often each kind of sound was played that has several clips.
  std::unordered_map<Common::SoundType, size_t> _turns;
};

}  // namespace Varnholt::Client
