#pragma once

#include <string>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Services/RemoteConfig.h"

namespace Varnholt::Common {
class FillableConfigsProvider;
struct GameConfig;
}  // namespace Varnholt::Common

namespace Varnholt {

// Design data that the makers may change after the release. Each value comes under a key of its own; one that
// cannot be read costs a line in the log and changes nothing.
class RemoteConfigManager final : public Common::IManager {
 public:
  // Both must outlive the manager. Every fillable configuration is there from now on, with its default.
  void Init(Common::GameConfig& config, Common::FillableConfigsProvider& fillableConfigs);

  // Asks the server, takes what it knows and is prepared, whatever the answer.
  void Fetch();
  bool IsPrepared() const { return _isPrepared; }

 private:
  Engine::RemoteConfig::Values Defaults() const;
  void Apply();

  Common::GameConfig* _config = nullptr;
  Common::FillableConfigsProvider* _fillableConfigs = nullptr;
  bool _isPrepared = false;
};

}  // namespace Varnholt
