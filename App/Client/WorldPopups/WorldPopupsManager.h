#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <optional>
#include <vector>

#include "App/Client/WorldPopups/WorldPopupView.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Tools/ToolType.h"
#include "Settings/UISettings.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Prefab;
class TextArgument;
}  // namespace Engine
namespace Varnholt::Common {
struct ItemAmountSerializable;
}

namespace Varnholt::Client {

class LocalizationManager;
class MapView;
class SettingsManager;

// Numbers and words that rise out of the map. Each kind looks as its entry in the WorldPopupsSettings says,
// and is not shown without one. Only texts of their own always are.
class WorldPopupsManager final : public Common::IManager,
                                 public Common::IClientResettableModule,
                                 public Common::IInjectable {
 public:
  void ShowWorldPopupWithDamage(const glm::vec3& position, int damage,
                                std::optional<Engine::Color> color = {});
  // The text is in the player's language already. For a whole sentence choose `Prompt`, which stays longer.
  void ShowWorldPopupWithCustomText(const glm::vec3& position, const std::string& text,
                                    WorldPopupAnimationType animation = WorldPopupAnimationType::Damage);
  void ShowWorldPopupForToolLevelTooLow(const glm::vec3& position, Common::ToolType tool, int neededTier);
  // The requirement is a hero's level, or a hex that has to be open.
  void ShowWorldPopupForUncompletedItemAmount(const glm::vec3& position,
                                              const Common::ItemAmountSerializable& requirement);
  void ShowWorldPopupForGatherResource(const glm::vec3& position, Common::ItemType resource, int amount,
                                       std::optional<Engine::Color> color = {});
  // A piece of the hero's gear has done something, or helped him to gather.
  void ShowWorldPopupWithGear(const glm::vec3& position, Common::GearType gear);
  void ShowWorldPopupForGatherResourceWithGear(const glm::vec3& position, Common::ItemType resource,
                                               int amount, Common::GearType gear, const Engine::Color& color);

  void Reset() override;

 private:
  using Type = Common::WorldPopupType;
  struct Label {
    std::string Text;
    Engine::AssetRef<Engine::Sprite> Icon, Gear;
    std::optional<Engine::Color> Color;
  };

  void Inject(Common::DiContext& services) override;

  const Common::WorldPopupSettings* FindSettings(Type type) const;
  std::string FormatText(Type type, const Engine::TextArgument& argument) const;
  void Show(Type type, WorldPopupAnimationType animation, const glm::vec3& position, const Label& label);
  void Show(const Common::WorldPopupSettings& settings, WorldPopupAnimationType animation,
            const glm::vec3& position, const Label& label);
  void Release(WorldPopupView& popup);

  Engine::Ref<MapView> _map;
  SettingsManager* _settings = nullptr;
  LocalizationManager* _localization = nullptr;
  StandardAnimationManager* _animations = nullptr;
  const Common::StandardAnimationTypesConfig* _config = nullptr;

  std::vector<Engine::Ref<WorldPopupView>> _currentWorldPopups;
  // Prefabs stay loaded once a popup was shown.
  std::map<Common::WorldPopupViewType, Engine::AssetRef<Engine::Prefab>> _prefabs;
};

}  // namespace Varnholt::Client
