#include <cmath>

#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Hud/ResourcePanel.h"
#include "App/Client/Lockables/BuildUnlockers.h"
#include "App/Client/ResourceAnimations/ResourceAnimationManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;

// What the hero is paying into a platform, one element for each resource.
struct CS_TransitResourcesToUnlockerProcess {
  static constexpr auto Kind = Engine::Buffer;
  ItemAmount Requirement;
  // See `_time`.
  double StartTime = 0;
  double LastTickTime = 0;
};

class S_UnlockerResourceTransit final : public S_MessageBase {
  void OnCreate() override { _config = &Service<ConfigManager>().GetGameConfig().UnlockerPlatformViewConfig; }

  void OnUpdate() override {
    FollowHero();
    const PauseStatus& pause = Service<PauseStatusManager>().GetPauseStatus();
    if (!pause.AdsPause && !pause.GamePause) PayAll();
  }

  void FollowHero() {
    Engine::World& world = GetWorld();
    for (auto [platform, interaction, view] : world.Query<const C_Interaction, const C_UnlockerView>()
                                                  .With<C_UnlockerTag, C_LockableShowState_Shown>()) {
      const bool isLocked = world.Has<C_LockableLockState_Locked>(platform);
      if (interaction.State == ProcessState::JustFinished) {
        world.Remove<CS_TransitResourcesToUnlockerProcess>(platform);
        view.View->MakeRoomForHero(false);
      } else if (!isLocked && !world.Has<CS_TransitResourcesToUnlockerProcess>(platform)) {
        Start(platform);
        view.View->MakeRoomForHero(true);
      } else if (isLocked && interaction.State == ProcessState::JustStarted) {
        TellWhatIsMissing(platform, *view.View);
      }
    }
  }

  void PayAll() {
    bool hasPaid = false;
    for (auto [platform, transits, paid] :
         GetWorld().Query<CS_TransitResourcesToUnlockerProcess, const C_Inventory>()) {
      std::erase_if(transits, [&inventory = *paid.Inventory](const auto& transit) {
        return inventory.GetItemAmount(transit.Requirement.ItemType) >= transit.Requirement.Amount;
      });
      for (auto& transit : transits) hasPaid |= Pay(platform, *paid.Inventory, transit);
    }
    if (hasPaid) Service<VibrationManager>().PlayVibration(VibrationPlacement::UnlockProcess);
    _time += GetClock().FrameTime();
  }

  void TellWhatIsMissing(Entity platform, const UnlockerView& view) {
    const std::optional<ItemAmount> missing =
        GetFirstUncompletedRequirement(GetWorld(), GetWorld().At<CS_UnlockRequirements>(platform),
                                       GetWorld().At<C_Inventory>(platform).Inventory.get());
    if (!missing) return;
    ItemAmountSerializable prompt{.ItemType = missing->ItemType, .Amount = missing->Amount};
    if (missing->ItemType == ItemType::HexUnlocked) prompt.Data = HexCoords::From(missing->Amount).ToText();
    Service<WorldPopupsManager>().ShowWorldPopupForUncompletedItemAmount(
        view.WorldPopupPosition().GetTransform().Position(), prompt);
  }

  // Each time that the hero comes, the payment begins slowly again.
  void Start(Entity platform) {
    Engine::World& world = GetWorld();
    const Inventory& paid = *world.At<C_Inventory>(platform).Inventory;
    std::vector<CS_TransitResourcesToUnlockerProcess> transits;
    for (const CS_UnlockRequirements& price :
         world.At<CS_UnlockRequirements>(world.At<C_LockableLink>(platform).Entity)) {
      const ItemType type = price.Requirement.ItemType;
      // Anything but a resource is a condition, and stays with the hero.
      if (!StaticCaches::IsItem(StaticCaches::ResourceItems, type)) continue;
      if (auto* const panel = Service<UIManager>().Find<ResourcePanel>()) {
        panel->ForceShowResourceItemViewForItemType(type);
      }
      // The hero may get what he lacks while he stands there.
      if (paid.GetItemAmount(type) < price.Requirement.Amount)
        transits.push_back({price.Requirement, _time, _time});
    }
    world.Add<CS_TransitResourcesToUnlockerProcess>(platform, std::move(transits));
  }

  // Returns whether something was paid.
  bool Pay(Entity platform, const Inventory& paid, CS_TransitResourcesToUnlockerProcess& transit) {
    const double sinceLast = _time - transit.LastTickTime;
    if (sinceLast < _config->FillingTickDuration) return false;
    const ItemType type = transit.Requirement.ItemType;
    const int most = std::min(transit.Requirement.Amount - paid.GetItemAmount(type),
                              GetHeroInventory(GetWorld()).GetItemAmount(type));
    const double doublings = std::floor((_time - transit.StartTime) / _config->FillingSpeedUpdateDuration);
    const double due = sinceLast * _config->StartFillingSpeed * std::exp2(doublings);
    const int amount = due < most ? static_cast<int>(due) : most;
    if (amount < 1) return false;
    transit.LastTickTime = _time;
    ShowPayment(platform, {type, amount});
    Send(LockableTransactionRequestNetworkMessage{
        {type, amount}, EntityRegistry::HeroEntityId, GetWorld().At<C_EntityId>(platform).EntityId});
    return true;
  }

  void ShowPayment(Entity platform, const ItemAmount& item) {
    const C_HeroView* const hero = GetWorld().TrySingle<C_HeroView>();
    const C_UnlockerView* const unlocker = GetWorld().Get<C_UnlockerView>(platform);
    if (!hero || !unlocker) return;
    Service<ResourceAnimationManager>().PlayResourceAnimation(
        ResourceAnimationType::UnlockPlatform, hero->View->ResourceAnimationTarget(),
        unlocker->View->Platform(), item, [&sounds = Service<SoundManager>()](int count) {
          sounds.PlaySoundCombo(SoundType::HexInventoryUpdate, "", count);
        });
  }

  const UnlockerPlatformViewConfig* _config = nullptr;
  // Seconds in which the player could have called the hero back: neither an ad nor a late picture costs him.
  double _time = 0;
};

}  // namespace

void AddUnlockerPayments(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_UnlockerResourceTransit>(world);
}

}  // namespace Varnholt::Client
