#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>

namespace Varnholt::Common {

// Settings that a server may change from afar, one of each class. They begin with what the design data say.
class FillableConfigsProvider {
 public:
  // Does nothing when there already are settings of this class.
  template <class T>
  void AddConfig(T config) {
    _configs.try_emplace(typeid(T), std::make_shared<T>(std::move(config)));
  }

  // Null when there is none.
  template <class T>
  T* GetConfig() const {
    const auto found = _configs.find(typeid(T));
    return found != _configs.end() ? static_cast<T*>(found->second.get()) : nullptr;
  }

 private:
  std::unordered_map<std::type_index, std::shared_ptr<void>> _configs;
};

}  // namespace Varnholt::Common
