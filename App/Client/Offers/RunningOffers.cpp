#include "App/Client/Offers/RunningOffers.h"

#include "App/Common/Components/Shops.h"
#include "Configs/Shop/OfferConfig.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

using namespace Common;

std::vector<Engine::Entity> GetRunningOffers(Engine::World& world) {
  std::vector<Engine::Entity> offers;
  for (auto [offer, status] : world.Query<const C_OfferStatus>().With<C_OfferTag>()) {
    if (status.Status == OfferStatusType::InProgress) offers.push_back(offer);
  }
  return offers;
}

std::vector<Engine::Entity> GetRunningOffersByUrgency(Engine::World& world) {
  std::vector<Engine::Entity> offers = GetRunningOffers(world);
  const auto rank = [&](Engine::Entity offer) {
    const OfferConfig& config = *world.At<C_OfferConfig>(offer).Config;
    return std::tuple(config.IsRepeatable, config.DurationInHours <= 0,
                      world.At<C_OfferStatus>(offer).ChangeTime);
  };
  std::stable_sort(offers.begin(), offers.end(), [&](auto a, auto b) { return rank(a) < rank(b); });
  return offers;
}

}  // namespace Varnholt::Client
