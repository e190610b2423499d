#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "Engine/Core/Signal.h"

namespace KW {

// Subscriptions that end together with the first signal that comes: only its callback runs.
//
//   OneOffSubscriptions end;
//   end.Add(button.Clicked, [this] { Buy(); });
//   end.Add(window.Closed, [this] { GiveUp(); });
//   end.Add(game.Paused);
class OneOffSubscriptions {
 public:
  OneOffSubscriptions() = default;
  // Its callbacks know where it lies.
  OneOffSubscriptions(const OneOffSubscriptions&) = delete;
  OneOffSubscriptions& operator=(const OneOffSubscriptions&) = delete;

  template <class... Args>
  void Add(Engine::Signal<Args...>& signal,
           std::type_identity_t<std::function<void(const Args&...)>> callback = {}) {
    _group += signal.Subscribe([this, callback = std::move(callback)](const Args&... args) {
      // First, because the callback may cause another of the signals, begin a new group, or destroy this one.
      _group.Clear();
      if (callback) callback(args...);
    });
  }

 private:
  Engine::Subscriptions _group;
};

}  // namespace KW
