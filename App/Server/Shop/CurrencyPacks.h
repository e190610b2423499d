#pragma once

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct HardCurrencyPurchaseConfig;
struct SkipitPurchaseConfig;
struct StyleTokenPurchaseConfig;
}  // namespace Varnholt::Common

// What is in a pack of the shop. The caller knows that it was paid for, with money or by an ad.
namespace Varnholt::Server {

// The first pack that is bought with money holds more.
void GrantHardCurrencyPack(Engine::World& world, const Common::HardCurrencyPurchaseConfig& pack);
void GrantSkipitPack(Engine::World& world, const Common::SkipitPurchaseConfig& pack);
void GrantStyleTokenPack(Engine::World& world, const Common::StyleTokenPurchaseConfig& pack);

}  // namespace Varnholt::Server
