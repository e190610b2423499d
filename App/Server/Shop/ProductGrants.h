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
  // False while the player has the product and could do nothing with a second one.
  static bool IsOfUse(Engine::World& world, const std::string& productId);
  void Apply(Engine::World& world, const std::string& productId) const { _grants.at(productId)(world); }

 private:
  using Grant = std::function<void(Engine::World&)>;

  void Add(std::string productId, Grant grant);

  std::map<std::string, Grant, std::less<>> _grants;
};

}  // namespace Varnholt::Server
