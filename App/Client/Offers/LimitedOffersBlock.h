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
  // Null when the offer is not shown now.
  OfferView* Find(const std::string& id) const;
  void Buy(OfferView& view);
  void OnBought(const std::string& id);
  void OnNotBought(const std::string& id);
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
