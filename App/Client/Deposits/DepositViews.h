#pragma once

#include "App/Client/Deposits/ResourceDepositViewBase.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

struct C_DepositView {
  Engine::Ref<ResourceDepositViewBase> View;
};

void AddDepositViewBuilder(Engine::World& world);
// Keeps what is seen of each deposit to what is left of it.
void AddDepositViewSystems(Engine::World& world);
// Lets the player see through what hides a fight.
void AddGlassDeposits(Engine::World& world);

}  // namespace Varnholt::Client
