#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "Engine/Core/Signal.h"

namespace KW {

// Subscriptions that end together with the first signal that comes: its callback runs, then all are let go.
//
//   OneOffSubscriptions end;
//   end.Add(button.Clicked, [this] { Buy(); });
//   end.Add(window.Closed, [this] { GiveUp(); });
//   end.Add(game.Paused);
class OneOffSubscriptions {
 public:
  template <class... Args>
  void Add(Engine::Signal<Args...>& signal,
           std::type_identity_t<std::function<void(const Args&...)>> callback = {}) {
    _group += signal.Subscribe([this, callback = std::move(callback)](const Args&... args) {
      // The callback may begin a new group, or destroy this one.
      const Engine::Subscriptions ended = std::exchange(_group, {});
      if (callback) callback(args...);
    });
  }

 private:
  Engine::Subscriptions _group;
};

}  // namespace KW
