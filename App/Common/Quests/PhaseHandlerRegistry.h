#pragma once

#include <fmt/core.h>

#include <memory>
#include <typeindex>
#include <unordered_map>

#include "Engine/Core/TypeName.h"
#include "Vocabulary/VarnholtException.h"

namespace Varnholt::Common {

// Finds the class that plays a phase by the class of the phase's design data. Quests have one of these, and
// scenarios have another.
//
// A handler names its data and takes them before anything else:
//
//   using PhaseConfig = KillsQuestPhaseConfig;
//   void SetConfig(const PhaseConfig& config);
template <class IPhaseConfig, class IPhaseHandler>
class PhaseHandlerRegistry {
 public:
  template <class... Handlers>
  void Register() {
    (_builders.insert_or_assign(typeid(typename Handlers::PhaseConfig), &Build<Handlers>), ...);
  }

  std::unique_ptr<IPhaseHandler> BuildHandler(const IPhaseConfig& config) const {
    const auto builder = _builders.find(typeid(config));
    if (builder == _builders.end())
      throw VarnholtException(fmt::format("Nothing handles a {}", Engine::ShortTypeName(typeid(config))));
    return builder->second(config);
  }

 private:
  using Builder = std::unique_ptr<IPhaseHandler> (*)(const IPhaseConfig&);

  template <class Handler>
  static std::unique_ptr<IPhaseHandler> Build(const IPhaseConfig& config) {
    auto handler = std::make_unique<Handler>();
    handler->SetConfig(static_cast<const typename Handler::PhaseConfig&>(config));
    return handler;
  }

  std::unordered_map<std::type_index, Builder> _builders;
};

}  // namespace Varnholt::Common
