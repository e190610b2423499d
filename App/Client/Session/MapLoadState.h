#pragma once

#include "App/Client/Session/ClientGameFSM.h"

namespace Varnholt::Client {

// A step of a map load that may fail: by what it throws, or by saying so. The player then comes back to the
// map before. When that one fails, too, he is told and chooses where to go.
class MapLoadState : public ClientGameFSM::State {
 protected:
  // `name` is what the log calls the step, and `work` the work that it does.
  MapLoadState(std::string name, std::string work) : _name(std::move(name)), _work(std::move(work)) {}

  virtual void Begin() {}
  // Called once a frame, until the state is left or has failed.
  virtual void Continue() {}

  void Fail(const std::string& reason);

 private:
  void OnEnter() final;
  void OnLogic() final;
  void Attempt(void (MapLoadState::*step)());
  void GoTo(const std::string& mapId);
  void AskWhereToGo(const std::string& previous, const std::string& start);

  std::string _name, _work;
  bool _hasFailed = false;
};

}  // namespace Varnholt::Client
