#pragma once

#include "App/Common/Services/FillableConfigsProvider.h"
#include "App/Common/Services/ManagerFactory.h"

namespace Varnholt::Common {

struct GameConfig;

// The way to the design data. Both must outlive the game.
class ConfigManager final : public IManager {
 public:
  void Init(const GameConfig& gameConfig, const FillableConfigsProvider& fillableConfigs) {
    _gameConfig = &gameConfig;
    _fillableConfigs = &fillableConfigs;
  }

  const GameConfig& GetGameConfig() const { return *_gameConfig; }
  // Null until start-up has asked for what is set from afar.
  template <class T>
  const T* GetFillableConfig() const {
    return _fillableConfigs ? _fillableConfigs->GetConfig<T>() : nullptr;
  }

 private:
  const GameConfig* _gameConfig = nullptr;
  const FillableConfigsProvider* _fillableConfigs = nullptr;
};

}  // namespace Varnholt::Common
