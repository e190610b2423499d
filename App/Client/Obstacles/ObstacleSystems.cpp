#include "App/Client/Obstacles/ObstacleSystems.h"

#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Obstacles/ObstacleView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Rules/ObstacleRules.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;

// Quests and scenes of the server may wait for the hero to come here.
class S_ObstacleInteraction final : public S_MessageBase {
  void OnUpdate() override {
    for (auto [obstacle, interaction, tag] : GetWorld()
                                                 .Query<const C_Interaction, const C_FullIdTag>()
                                                 .Any<C_ObstacleTag, C_StateableObstacleTag>()) {
      if (interaction.State != ProcessState::JustStarted) continue;
      Send(InteractionWithObjectRequestNetworkMessage{tag.FullIdTag});
    }
  }
};

// The hero has the obstacle's bonus for as long as he stays.
class S_ObstacleWithBonusInteraction final : public S_MessageBase {
  void OnUpdate() override {
    for (auto [obstacle, interaction, id, config] :
         GetWorld()
             .Query<const C_Interaction, const C_EntityId, const C_ObstacleConfig>()
             .With<C_ObstacleTag, C_ObstacleWithBonusTag>()) {
      const auto* const bonus =
          dynamic_cast<const ObstacleBonusAdditionalConfig*>(config.Config->AdditionalConfig.get());
      if (!bonus) continue;
      if (interaction.State == ProcessState::JustStarted) {
        TellWhatItGives(*bonus);
        Send(AddBonusRequestNetworkMessage{.BonusType = bonus->Type,
                                           .BonusFeatureType = bonus->BonusFeatureType,
                                           .Value = bonus->Value,
                                           .DurationInSeconds = bonus->DurationInSeconds,
                                           .ProducerEntityId = id.EntityId,
                                           .IsSavable = bonus->IsSavable});
      } else if (interaction.State == ProcessState::JustFinished) {
        Send(RemoveAllBonusesForProducerRequestNetworkMessage{bonus->Type, id.EntityId});
      }
    }
  }

  void TellWhatItGives(const ObstacleBonusAdditionalConfig& bonus) {
    const DiContext& services = ServicesOf(GetWorld());
    const std::optional<BonusSettingsData> shown = services.Need<SettingsManager>().GetSkinBonusBonusSettings(
        {.BonusType = bonus.Type, .BonusValue = bonus.Value, .IsPercent = bonus.IsPercent});
    if (!shown) return;
    // There the edge of the screen never cuts it.
    constexpr glm::vec3 AboveHero{0, 4, 0};
    services.Need<WorldPopupsManager>().ShowWorldPopupWithCustomText(
        GetWorld().At<C_Transform>(GetWorld().SingleEntity<C_HeroTag>()).Position + AboveHero,
        services.Need<LocalizationManager>().GetLocalizedSmartString("Bonuses", shown->DescriptionKey,
                                                                     {shown->ValueString}),
        WorldPopupAnimationType::Prompt);
  }
};

class S_StateableObstacleState final : public S_MessageBase {
  void OnCreate() override { On(&S_StateableObstacleState::Change); }

  void Change(const ChangeStateableObstacleStateNetworkMessage& message) {
    const Entity obstacle = FindObjectByFullIdTag<C_StateableObstacleTag>(GetWorld(), message.FullIdTag);
    if (obstacle) SetObstacleState(GetWorld(), obstacle, message.StateIdx);
  }
};

class S_RemoveObstacleAndView final : public Engine::System {
  void OnUpdate() override {
    for (auto [obstacle, holder] :
         GetWorld().Query<const C_ObstacleView>().With<C_ObstacleTag, C_RemoveTag>()) {
      ServicesOf(GetWorld()).Need<ResourceManager>().Despawn(holder.View);
      GetWorld().Destroy(obstacle);
    }
  }
};

}  // namespace

void AddObstacleSystems(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ObstacleInteraction, S_ObstacleWithBonusInteraction, S_StateableObstacleState>(
      world);
  AddSystems<CleanupGroup, S_RemoveObstacleAndView>(world);
}

}  // namespace Varnholt::Client
