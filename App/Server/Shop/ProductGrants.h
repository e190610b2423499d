#pragma once

#include <functional>
#include <map>
#include <string>

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct GameConfig;
}

namespace Varnholt::Server {

// What the player gets for each product that is sold for money.
class ProductGrants {
 public:
  // The configuration must outlive this. Throws std::logic_error when a product would be two things.
  explicit ProductGrants(const Common::GameConfig& config);

  bool Has(const std::string& productId) const { return _grants.contains(productId); }
  // False while the player has all that the product brings and could do nothing with a second one.
  bool IsOfUse(Engine::World& world, const std::string& productId) const;
  void Apply(Engine::World& world, const std::string& productId) const { _grants.at(productId).Apply(world); }

 private:
  struct Grant {
    std::function<void(Engine::World&)> Apply;
    // Empty where the player can always do with more.
    std::function<bool(Engine::World&)> IsOfUse;
  };

  void Add(std::string productId, std::function<void(Engine::World&)> apply,
           std::function<bool(Engine::World&)> isOfUse = {});

  std::map<std::string, Grant, std::less<>> _grants;
};

}  // namespace Varnholt::Server
