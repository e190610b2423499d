#pragma once

#include <string>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Audio/Sound.h"
#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// Plays one sound at a time. Only Stop() and hiding its object silence it. What it tells is the same whether
// or not there is a device to be heard on.
class AudioSource final : public Component {
 public:
  static const Record& Description();

  AssetRef<Sound> Clip;
  float Volume = 1;
  // The group of sounds whose volume the player sets; see Mixer.
  std::string Group = "Sounds";
  bool IsLooping = false;
  // Heard from where its object is, instead of everywhere alike.
  bool IsPlaced = false;
  bool PlaysWhenShown = false;
  // How long a loop takes to come and to go.
  float FadeSeconds = 0;

  // Plays the clip from its beginning, whatever has played before. Does nothing without a clip or while the
  // object is hidden.
  void Play();
  void Stop();
  bool IsPlaying() const;

 private:
  void OnEnabled() override;
  void OnDisabled() override { Stop(); }

  // When the sound ends, in seconds since the start of the program.
  double _end = 0;
};

}  // namespace Engine
