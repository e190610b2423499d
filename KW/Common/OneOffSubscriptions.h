#pragma once

#include <functional>
#include <memory>

#include "Engine/Core/Signal.h"

namespace KW {

// Subscriptions of which only the first counts: as soon as one of the signals comes, the others are let go.
//
//   OneOffSubscriptions end;
//   end.Add(button.Clicked, [this] { Buy(); });
//   end.Add(window.Closed, [this] { GiveUp(); });
class OneOffSubscriptions {
 public:
  template <class... Args>
  void Add(Engine::Signal<Args...>& signal,
           std::type_identity_t<std::function<void(const Args&...)>> callback) {
    _group += signal.Subscribe([this, callback = std::move(callback)](const Args&... args) {
      // The callback may begin a new group, or end this one.
      const Engine::Subscriptions ended = std::exchange(_group, {});
      callback(args...);
    });
  }

 private:
  Engine::Subscriptions _group;
};

}  // namespace KW
