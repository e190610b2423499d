#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Services/ServiceCalls.h"
#include "Engine/Ui/Text.h"

namespace Varnholt {

// Asks whether the player means it, as a store does before it takes money.
class PurchasePanel final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void Open(const std::string& product, const std::string& price,
            std::function<void(Engine::ServiceEnding)> answer);

 private:
  void OnDestroyed() override { Answer(Engine::ServiceEnding::Kind::Cancelled); }
  void Buy() { Close(Engine::ServiceEnding::Kind::Success); }
  void Cancel() { Close(Engine::ServiceEnding::Kind::Cancelled); }
  void Close(Engine::ServiceEnding::Kind how);
  void Answer(Engine::ServiceEnding::Kind how);

  Engine::Ref<Engine::Text> _product;
  Engine::Ref<Engine::Text> _price;
  std::function<void(Engine::ServiceEnding)> _answer;
};

}  // namespace Varnholt
