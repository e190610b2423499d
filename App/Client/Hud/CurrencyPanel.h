#pragma once

#include "App/Client/Ui/IUIView.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

class ResourceItemView;

// What the hero has of a currency. While bought items fly in, their animation holds the panel back and
// counts it up by hand.
class CurrencyPanel final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) override;
  void Reset() override;

  // Each call with false needs one with true, also across worlds. After the last one the panel shows the true
  // balance again.
  void SetAutomaticUpdateValue(bool isOn);
  // SetValue and AddValue do something only while automatic updates are off.
  void SetValue(int value);
  void AddValue(int value);

 private:
  void ShowBalance();

  Common::ItemType _currency{};
  Engine::Ref<ResourceItemView> _counter;

  int _automaticUpdateLockCounter = 0;
  Engine::Ref<Engine::World> _world;
  Engine::Subscription _changes;
};

}  // namespace Varnholt::Client
