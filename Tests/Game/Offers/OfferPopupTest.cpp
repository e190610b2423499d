#include <gtest/gtest.h>

#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Ui/UIManager.h"
#include "Tests/Game/GameRun.h"

namespace Varnholt {
namespace {

// Other windows at the start of the game wait for the end of this one.
TEST(OfferPopup, GoesOnWhenItsOfferHasRunOut) {
  const Engine::TemporaryFolder folder;
  GameRun run(folder.Path());
  ASSERT_TRUE(run.Play());
  auto& windows = Common::ManagerFactory::Get<Client::UIManager>().Windows;
  bool hasGoneOn = false;
  windows.Open<Client::OfferPopup>({.OnClosed = [&] { hasGoneOn = true; }});
  EXPECT_TRUE(run.Until([&] { return hasGoneOn; }, 1));
  EXPECT_FALSE(windows.IsOpened<Client::OfferPopup>());
}

}  // namespace
}  // namespace Varnholt
