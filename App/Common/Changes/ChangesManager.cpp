#include "App/Common/Changes/ChangesManager.h"

#include <unordered_set>

namespace Varnholt::Common {

void ChangesManager::FireAppended() {
  std::unordered_set<Change, Hash> told;
  for (const Change& change : std::exchange(_appended, {})) {
    if (told.insert(change).second) Fire(change);
  }
}

Engine::Subscription ChangesManager::Listen(const Change& change, std::function<void()> callback) {
  std::shared_ptr<Engine::Signal<>>& signal = _listeners[change];
  if (!signal) signal = std::make_shared<Engine::Signal<>>(Engine::ComponentAt(change.Component).Name);
  return signal->Subscribe(std::move(callback));
}

void ChangesManager::Fire(const Change& change) {
  const auto found = _listeners.find(change);
  if (found == _listeners.end()) return;
  // The copy keeps the signal alive: a subscriber may reset the session.
  const std::shared_ptr<Engine::Signal<>> signal = found->second;
  signal->Publish();
  if (!signal->HasSubscribers()) _listeners.erase(change);
}

void ChangesManager::Reset() {
  _listeners.clear();
  _appended.clear();
}

}  // namespace Varnholt::Common
