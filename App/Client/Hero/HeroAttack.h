#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "App/Common/Components/Units.h"

namespace Engine {
class World;
}

// Blows, as the client deals them out: health changes at once, and the server is told.
namespace Varnholt::Client {

// Whether the hero is busy, so that neither he nor a monster strikes. After a revival monsters leave him
// alone as well, but unless something else keeps him busy he may strike, which ends it.
bool IsFightPaused(Engine::World& world);

// One blow of the hero. Each monster meets his attack rules in their order, until one of them deals with it.
void AttackMonsters(Engine::World& world, Engine::Entity tool, const std::vector<Engine::Entity>& monsters);

// `position` is where the number of the damage rises. Whether the hero survives is decided elsewhere.
void DamageHero(Engine::World& world, int damagerId, const glm::vec3& position, float damage,
                Common::DamageSourceType source);

}  // namespace Varnholt::Client
