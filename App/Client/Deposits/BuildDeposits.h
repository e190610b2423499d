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
// Has the view of each deposit show how much is left of it.
void AddDepositViewSystems(Engine::World& world);
// Turns deposits to glass while they hide the hero or monsters that hunt him.
void AddGlassDeposits(Engine::World& world);

}  // namespace Varnholt::Client
