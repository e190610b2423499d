#pragma once

#include <set>

#include "App/Client/Shop/ShopBlockBase.h"

namespace Varnholt::Client {

class CellList;
class Foldable;
class OfferView;

// The offers that are running, and the end of all ads for whoever has not bought it yet. What is bought
// leaves the list, and the last one takes the block with it.
class LimitedOffersBlock final : public ShopBlockBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void ShowRunning(OfferView& view, Engine::Entity offer);
  void Buy(OfferView& view);
  void OnBought(OfferView& view);
  void RemoveIfPointless(OfferView& view);
  void Remove(OfferView& view);
  void OnBoughtAnywhere(const std::string& id);

  Engine::Ref<CellList> _offers;
  Engine::Ref<Foldable> _foldable;

  // The offers that are shown.
  std::vector<Engine::Ref<OfferView>> _views;
  // The ids of the offers that the player is buying here.
  std::set<std::string> _inProcess;
};

}  // namespace Varnholt::Client
