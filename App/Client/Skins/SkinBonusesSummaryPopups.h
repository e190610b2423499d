#pragma once

#include "App/Client/Skins/SkinOffers.h"
#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;

class SkinBonusElementView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const SkinBonusData& bonus);

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _text;
};

// All that the hero's skins do for him.
class SkinBonusesSummaryInfoPopup final : public WindowWith<std::vector<SkinBonusData>> {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  Engine::Ref<CellList> _bonuses;
};

// Tells that none of the hero's skins has a bonus.
class SkinBonusesSummaryNonePopup final : public WindowBase {
 public:
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Client
