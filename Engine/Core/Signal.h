#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <string_view>

#include "Engine/Core/Subscription.h"

namespace Engine {

void LogCurrentException(std::string_view owner);

// A stream of values. Publishing is synchronous, in the order of subscribing, over the subscribers as they
// were when it began. A subscriber that throws is logged and the others are still called.
template <class... Args>
class Signal {
 public:
  using Callback = std::function<void(const Args&...)>;

  explicit Signal(std::string name = "Signal") : _name(std::move(name)) {}

  [[nodiscard]] Subscription Subscribe(Callback callback) {
    std::erase_if(_entries, [](const std::shared_ptr<Entry>& entry) { return entry->Ended; });
    _entries.push_back(std::make_shared<Entry>());
    _entries.back()->Call = std::move(callback);
    return Subscription(_entries.back());
  }

  void Publish(const Args&... args) const {
    std::vector<std::shared_ptr<Entry>> current;
    current.reserve(_entries.size());
    for (const std::shared_ptr<Entry>& entry : _entries) {
      if (!entry->Ended) current.push_back(entry);
    }
    for (const std::shared_ptr<Entry>& entry : current) {
      if (entry->ScopeIsOver) continue;
      try {
        entry->Call(args...);
      } catch (...) {
        LogCurrentException(_name);
      }
    }
  }

  bool HasSubscribers() const {
    return std::any_of(_entries.begin(), _entries.end(), [](const auto& entry) { return !entry->Ended; });
  }

 private:
  struct Entry : Subscription::State {
    Callback Call;
  };

  std::string _name;
  std::vector<std::shared_ptr<Entry>> _entries;
};

// A value that tells its subscribers when it changes.
template <class T>
class Property {
 public:
  Property() = default;
  explicit Property(T value) : _value(std::move(value)) {}

  const T& Get() const { return _value; }

  void Set(T value) {
    if (value == _value) return;
    ForceSet(std::move(value));
  }
  // Tells the subscribers even when the value is the same.
  void ForceSet(T value) {
    _value = std::move(value);
    _changed.Publish(_value);
  }

  // Calls back at once with the current value, then with each change.
  [[nodiscard]] Subscription Subscribe(typename Signal<T>::Callback callback) {
    Subscription subscription;
    Subscribe(subscription, std::move(callback));
    return subscription;
  }
  // The same for a callback that may end its own subscription in that first call.
  void Subscribe(Subscription& subscription, typename Signal<T>::Callback callback) {
    subscription = _changed.Subscribe(callback);
    callback(_value);
  }

 private:
  T _value{};
  Signal<T> _changed{"Property"};
};

}  // namespace Engine
