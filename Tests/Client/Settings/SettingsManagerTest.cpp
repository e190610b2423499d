#include "App/Client/Settings/SettingsManager.h"

#include <gtest/gtest.h>

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Bonuses/BonusType.h"
#include "Engine/App/Application.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

struct SmallFolder : Engine::TemporaryFolder {
  SmallFolder() {
    Write("prefabs/Thing.json", "{}");
    for (const char* const key : {"Log", "Axe", "Axe_02", "Feature"}) {
      Write(std::string("sprites/") + key + ".json", R"({"Model": "Thing"})");
    }
    Write("settings/ItemsSettings.json", R"({
      "Items": {"Wood": {"ItemNameKey": "wood", "Icon": "Log"}, "Axe": {"Icon": "Axe"}},
      "FeatureIcons": {"double": "Feature"}
    })");
    Write("settings/BonusesSettings.json",
          R"({"Bonuses": {"ResourceGather": {"DescriptionKey": "gather", "Icon": "Axe"}}})");
    Write("languages/Locale-en.json", "{}");
    Write("texts/en/Items.json", R"({"wood": "Wood"})");
  }
};

TEST(SettingsManager, KnowsHowItemsAndBonusesAreShown) {
  const SmallFolder folder;
  Engine::Application application({.Content = folder.Path(), .Data = folder.Path()});
  SettingsManager& settings = ManagerFactory::Get<SettingsManager>();
  settings.Init(LoadGameSettings(application.GetAssets()));

  EXPECT_EQ(settings.GetIconByItemType(ItemType::Wood).Key, "Log");
  EXPECT_EQ(settings.GetIconByItemType(ItemType::Axe, 0).Key, "Axe");
  EXPECT_EQ(settings.GetIconByItemType(ItemType::Axe, 1).Key, "Axe_02");
  EXPECT_EQ(settings.GetIconByItemType(ItemType::BonusFeature, TokenRegistry::GetIntToken("double")).Key,
            "Feature");
  EXPECT_FALSE(settings.GetIconByItemType(ItemType::Plank));
  EXPECT_EQ(LocalizationManager().GetLocalizedItem(ItemType::Wood), "Wood");

  BonusConfig bonus{.BonusType = BonusType::ResourceGather, .BonusValue = 1.25f, .IsPercent = true};
  EXPECT_EQ(settings.GetSkinBonusBonusSettings(bonus)->ValueString, "+25%");
  EXPECT_EQ(settings.GetSkinBonusBonusSettings(bonus)->Icon.Key, "Axe");
  const auto wood = std::make_shared<ResourceBonusAdditionalData>();
  wood->ItemType = ItemType::Wood;
  bonus.AdditionalData = wood;
  EXPECT_EQ(settings.GetSkinBonusBonusSettings(bonus)->Icon.Key, "Log");
  bonus.AdditionalData = std::make_shared<GearBonusAdditionalData>();
  EXPECT_FALSE(settings.GetSkinBonusBonusSettings(bonus));
  ManagerFactory::Instance().Clear();
}

}  // namespace
}  // namespace Varnholt::Client
