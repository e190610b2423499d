#pragma once

#include "Engine/Render/Ui/Sprite.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Engine {
class Image;
class Slider;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// One item of a price: its picture, how much is there and how much it takes.
class ItemRequirementView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void SetData(const Engine::AssetRef<Engine::Sprite>& icon, int price, int paid);
  void UpdateData(int paid, bool isAnimated);
  void OnDespawned() override;

  int Price() const { return _price; }
  int Paid() const { return _paid; }

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _amount;
  Engine::Ref<Engine::Slider> _share;
  int _price = 0, _paid = 0;
};

}  // namespace Varnholt::Client
