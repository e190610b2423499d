#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Workshops/ContractUIController.h"
#include "App/Client/Workshops/ContractUIPanelView.h"
#include "App/Client/World/ClientServices.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Units.h"
#include "Settings/GameSettings.h"
#include "Tests/Client/InterfaceTest.h"
#include "Tests/Common/FullMap.h"
#include "Tests/Common/TestGame.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A workshop with one of the panels that there are, and what the analytics hear of it.
struct WorkshopReports : InterfaceTest {
  WorkshopReports() {
    ManagerFactory::Get<ConfigManager>().Init(Content.Config, _fillableConfigs);
    InitClientManagers(LoadGameSettings(App.GetAssets()));
    Game.Step();
    Workshop = World.SingleEntity<C_ConverterTag>();
  }

  void Show(const std::string& panel) {
    if (Ui) Ui->Reset();
    Ui = App.GetAssets()
             .Get<Engine::Prefab>(panel)
             ->Instantiate(App.GetScene().Root())
             .Find<ContractUIController>();
    Ui->SetData(World, Workshop);
    Reports();
  }
  void Come() {
    World.Enable<C_Interaction>(Workshop);
    for (const ProcessState state :
         {ProcessState::JustStarted, ProcessState::InProcess, ProcessState::JustFinished}) {
      World.At<C_Interaction>(Workshop).State = state;
      ManagerFactory::Get<ChangesManager>().FireChanges<C_Interaction>(Workshop);
    }
    World.Enable<C_Interaction>(Workshop, false);
  }
  void Order(int count) { Ui->Object().FindInTree<ContractUIPanelView>()->OnContractRequest.Publish(count); }
  // Those that are new.
  std::vector<std::string> Reports() {
    const std::vector<std::string> all = App.GetServiceCalls().Log()->Lines("ProductAnalytics.SendEvent");
    return {all.begin() + static_cast<ptrdiff_t>(std::exchange(_known, all.size())), all.end()};
  }

  FullMap Content;
  TestGame Game{Content};
  Engine::World& World = Game.Client.World;
  Engine::Entity Workshop;
  Engine::Ref<ContractUIController> Ui;

 private:
  FillableConfigsProvider _fillableConfigs;
  size_t _known = 0;
};

TEST_F(WorkshopReports, TellOfEachVisitAlsoWhileAMonsterHuntsTheHero) {
  const Engine::Entity monster = World.SingleEntity<C_MonsterTag>();
  World.Add<C_UnitState>(monster, {UnitState::Attack});
  ASSERT_TRUE(IsHeroHunted(World));
  for (const char* const panel : {"ConverterUI", "PrinterUI"}) {
    Show(panel);
    RunFrames(1);
    Come();
    EXPECT_THAT(Reports(), ElementsAre(HasSubstr("converter_ui_open"))) << panel;
  }
  // A printer at work offers nothing.
  World.Enable<C_ContractProcess>(Workshop);
  Come();
  EXPECT_THAT(Reports(), IsEmpty());
}

TEST_F(WorkshopReports, TellOfRefusedOrdersOnlyWhereOrdersQueue) {
  Show("ConverterUI");
  Order(0);
  EXPECT_THAT(Reports(), ElementsAre(HasSubstr("converter_conversion")));
  Show("PrinterUI");
  Order(0);
  EXPECT_THAT(Reports(), IsEmpty());
  Order(1);
  EXPECT_THAT(Reports(), ElementsAre(HasSubstr("converter_conversion")));
}

}  // namespace
}  // namespace Varnholt::Client
