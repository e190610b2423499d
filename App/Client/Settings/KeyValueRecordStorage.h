#pragma once

#include <optional>
#include <string>

#include "Engine/Core/Log.h"
#include "Engine/Records/Json.h"
#include "Engine/Storage/KeyValueStore.h"

namespace Varnholt::Client {

// One record among the small values that outlive the game, stored as text under its own name.
template <class T>
class KeyValueRecordStorage {
 public:
  // The store must outlive this.
  explicit KeyValueRecordStorage(Engine::KeyValueStore& store) : _store(store) {}

  // None when nothing is stored, or nothing that can be read.
  std::optional<T> GetData() const {
    const std::string text = _store.GetText(_key);
    if (text.empty()) return std::nullopt;
    T data;
    if (!Engine::Guard(_key, [&] { Engine::FromJsonText(text, data, Engine::JsonForm::Typed); }))
      return std::nullopt;
    return data;
  }
  // The record reaches the disk at once.
  void SaveData(const T& data) {
    _store.SetText(_key, Engine::ToJsonText(data, Engine::JsonForm::Typed));
    _store.Flush();
  }

 private:
  Engine::KeyValueStore& _store;
  std::string _key = T::Description().Name() + "Data";
};

}  // namespace Varnholt::Client
