#include "App/Client/Tutorials/GearTutorials.h"

#include "App/Client/Gears/EquipInventoryWindow.h"
#include "App/Client/Gears/GearChestOpenWindow.h"
#include "App/Client/Gears/GearInfoPopup.h"
#include "App/Client/Gears/GearList.h"
#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Tutorials/GearFingers.h"
#include "App/Client/Tutorials/TutorialFingerView.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/MessageDispatcher.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Engine/Records/Json.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/PlayAnalytics.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

// What was in the chest, as the save keeps it between the two lessons.
struct ReceivedGear {
  static const Engine::Record& Description();
  Common::ItemType ItemType = Common::ItemType::None;
  Common::RarityType RarityType = Common::RarityType::Common;

  EquippedGear Get() const { return {static_cast<GearType>(ItemType), RarityType}; }
};
DESCRIBE(ReceivedGear, ItemType, RarityType);

namespace {

// In seconds: a window needs so long to come to rest.
constexpr double WindowTime = 0.5;

WindowsManager& Windows() {
  return ManagerFactory::Get<UIManager>().Windows;
}

template <class Window>
Engine::RoutineWait UntilOpened() {
  return Engine::Until([] { return Windows().IsOpened<Window>(); });
}
template <class Window>
Engine::RoutineWait UntilClosed() {
  return Engine::Until([] { return !Windows().IsOpened<Window>(); });
}

void Report(const std::string& state) {
  const auto& statistics = ManagerFactory::Get<LocalStatisticManager>();
  ManagerFactory::Get<AnalyticsController>().SendEvent(GearTutorialParamContainer{
      .State = state, .SessionId = statistics.SessionId(), .InGameTime = statistics.InGameTime()});
}
void ReportOnce(const std::string& state, ClientSaveType wasSent) {
  auto& saves = ManagerFactory::Get<ClientSaveManager>();
  if (saves.LoadBool(wasSent, false)) return;
  saves.Save(wasSent, true);
  Report(state);
}

class Tutorial_OpenGearChest final : public TutorialScenario {
  TutorialType TutorialId() const override { return TutorialType::OpenGearChest; }
  bool CanStart() override { return FindChest() != nullptr; }
  bool IsActual() override { return GetHeroEquipment(World()).Items().empty(); }

  Engine::Subscriptions Watch() override {
    Engine::Subscriptions watched;
    watched += Windows().Closed.Subscribe([this](WindowBase* window) {
      if (dynamic_cast<ShopWindow*>(window)) Restart();
    });
    watched +=
        ServicesOf(World()).Need<AMessageDispatcher>().Subscribe<ShopGearChestOpenCompleteNetworkMessage>(
            [this](const Borrowed<ShopGearChestOpenCompleteNetworkMessage>& opened) {
              if (!_chest || opened->ChestConfigId != _chest->Id ||
                  opened->OpenWayType != GearChestOpenWayType::Keys)
                return Restart();
              _received = {opened->ItemType, opened->ItemRarity};
            });
    return watched;
  }

  Engine::Routine Play() override {
    ReportOnce("start", ClientSaveType::GearTutorialStartStateSend);
    _received.reset();
    _chest = FindChest();
    co_await UntilClosed<GetMoreHardCurrencyPopup>();
    TutorialFingerView::ShowFinger("shop_finger_id");
    co_await UntilOpened<ShopWindow>();
    co_await UntilClosed<GearChestOpenWindow>();
    TutorialFingerView::HideAllFingers();
    co_await Engine::Seconds(WindowTime);
    // Who came for something else may stay there.
    auto* const shop = Windows().Find<ShopWindow>();
    if (shop && shop->GetData().ScrollTo == ShopBlockType::None)
      shop->ScrollToBlock(ShopBlockType::GearChests);
    if (_chest) TutorialFingerView::ShowFinger(GetChestFingerId(_chest->RarityType));
    co_await Engine::Until([this] { return _received.has_value(); });
    FindTutorialState(World(), TutorialId())->Data =
        Engine::ToJsonText(*_received, Engine::JsonForm::Compact);
  }

  // The chest that opens with the key that the hero got first.
  const GearChestConfig* FindChest() {
    const auto& chests =
        ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.GearChestsConfig.Chests;
    for (const auto& [item, amount] : GetHeroInventory(World()).StackableItems().Items()) {
      if (amount < 1) continue;
      for (const GearChestConfig& chest : chests) {
        if (chest.KeyType == item) return &chest;
      }
    }
    return nullptr;
  }

  const GearChestConfig* _chest = nullptr;
  std::optional<ReceivedGear> _received;
};

class Tutorial_ApplyGear final : public TutorialScenario {
  TutorialType TutorialId() const override { return TutorialType::ApplyGear; }
  bool CanStart() override { return HasOpenedChest() && ReadGear(); }
  bool IsActual() override { return !HasOpenedChest() || (ReadGear() && FillsEmptySlot()); }
  void CompleteLikeNotActual() override { Report("skipped"); }

  Engine::Subscriptions Watch() override {
    Engine::Subscriptions watched;
    watched += Windows().Closed.Subscribe([this](WindowBase* window) {
      if (dynamic_cast<EquipInventoryWindow*>(window) || dynamic_cast<GearInfoPopup*>(window)) Restart();
    });
    watched += Windows().Opened.Subscribe([this](WindowBase* window) {
      const auto* const info = dynamic_cast<GearInfoPopup*>(window);
      if (dynamic_cast<GearDismantlePopup*>(window) || (info && info->GetData().Gear != *ReadGear()))
        Restart();
    });
    FollowGears(World(), watched, [this] {
      if (!IsWorn() && !FillsEmptySlot()) End();
    });
    return watched;
  }

  Engine::Routine Play() override {
    TutorialFingerView::ShowFinger("equipment_window_finger_id");
    co_await UntilOpened<EquipInventoryWindow>();
    co_await Engine::Seconds(WindowTime);
    TutorialFingerView::HideAllFingers();
    co_await UntilClosed<GearDismantlePopup>();
    co_await UntilClosed<GearInfoPopup>();
    TutorialFingerView::ShowFinger(GetGearFingerId(*ReadGear()));
    co_await Engine::Until([this] { return Windows().IsOpened<GearInfoPopup>() || IsWorn(); });
    TutorialFingerView::HideAllFingers();
    TutorialFingerView::ShowFinger("equip_button_finger_id");
    co_await Engine::Until([this] { return IsWorn(); });
    ReportOnce("finish", ClientSaveType::GearTutorialFinishStateSend);
  }

  bool HasOpenedChest() { return FindTutorialState(World(), TutorialType::OpenGearChest)->IsComplete; }
  bool IsWorn() { return GetHeroEquipment(World()).IsEquipped(*ReadGear()); }
  // False once the player has taken the gear apart, or wears something else there. He needs no lesson then.
  bool FillsEmptySlot() {
    const std::vector<GearSlotData> gears = CollectGears(GetHeroInventory(World()));
    const auto gear = std::ranges::find(gears, *ReadGear(), &GearSlotData::Gear);
    return gear != gears.end() && !GetHeroEquipment(World()).In(gear->EquipType);
  }
  // The gear that was in the chest of the first lesson. None when the player never opened a chest with that
  // lesson.
  std::optional<EquippedGear> ReadGear() {
    const std::string& data = FindTutorialState(World(), TutorialType::OpenGearChest)->Data;
    if (data.empty() || data == "null") return std::nullopt;
    ReceivedGear gear;
    Engine::FromJsonText(data, gear, Engine::JsonForm::Compact);
    return gear.Get();
  }
};

}  // namespace

std::unique_ptr<TutorialScenario> MakeOpenGearChestTutorial() {
  return std::make_unique<Tutorial_OpenGearChest>();
}
std::unique_ptr<TutorialScenario> MakeApplyGearTutorial() {
  return std::make_unique<Tutorial_ApplyGear>();
}

}  // namespace Varnholt::Client
