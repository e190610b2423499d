#include <gtest/gtest.h>

#include "App/Common/Items/EquipmentInventory.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Saves/GameSerializable.h"
#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Gears/GearType.h"
#include "Engine/Records/Json.h"
#include "Engine/Storage/DocumentStore.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

using Engine::JsonForm;

template <class T>
std::string Document(const T& record) {
  return Engine::ToJsonText(record, JsonForm::Document);
}

template <class T>
T FromDocument(std::string_view text) {
  T record;
  Engine::FromJsonText(text, record, JsonForm::Document);
  return record;
}

TEST(Saves, KeepRecordsWithTheirIds) {
  Engine::TemporaryFolder folder;
  Engine::Clock clock;
  Engine::DocumentStore store(clock);
  store.Open(folder.Path() / "GameData.db");

  NonRecoverableDepositSerializable deposit;
  deposit.MapId = "planet02";
  deposit.Id = 7;
  deposit.Hp = 1.5f;
  store.Save("Deposits", deposit);
  TimeRiftSerializable rift{.CurrentBonusTiers = {{TieredBonusType::TimeRiftHP, 2}}};
  store.Save("TimeRift", rift);

  EXPECT_TRUE(deposit.ObjectId.IsSet());
  EXPECT_EQ(Document(*store.First<NonRecoverableDepositSerializable>("Deposits", {{"MapId", "planet02"}})),
            Document(deposit));
  EXPECT_EQ(Document(*store.First<TimeRiftSerializable>("TimeRift")), Document(rift));
  EXPECT_NE(Document(rift).find(R"("TimeRiftHP":2)"), std::string::npos);
}

TEST(Saves, KnowWhatABonusIsAboutInBothOfItsForms) {
  BonusSerializable saved;
  saved.SetAdditionalData(nullptr);
  EXPECT_EQ(saved.AdditionalDataSerializerId, 0);
  EXPECT_FALSE(saved.AdditionalDataStr);
  const auto gear = std::make_shared<GearBonusAdditionalData>();
  gear->EquipType = EquipType{1};
  gear->GearType = GearType{51};
  gear->RarityType = RarityType{2};
  saved.SetAdditionalData(gear);
  EXPECT_EQ(saved.AdditionalDataSerializerId, 12);
  EXPECT_EQ(saved.AdditionalDataStr, R"({"EquipType":1,"GearType":51,"RarityType":2})");

  const std::string forms[] = {
      Document(saved),
      R"({"AdditionalData": {"$type": "GearBonusAdditionalData", "EquipType": 1, "GearType": 51, "RarityType": 2}})"};
  for (const std::string& form : forms) {
    const auto bonus = FromDocument<BonusSerializable>(form);
    const auto data = std::dynamic_pointer_cast<const GearBonusAdditionalData>(bonus.GetAdditionalData());
    ASSERT_TRUE(data) << form;
    EXPECT_EQ(data->GearType, GearType{51});
  }
  EXPECT_FALSE(
      FromDocument<BonusSerializable>(R"({"AdditionalDataSerializerId": 11, "AdditionalDataStr": "{"})")
          .GetAdditionalData());
}

TEST(Saves, FillWhatOldDocumentsLack) {
  EXPECT_EQ(FromDocument<ObstacleSerializable>("{}").TransformIdx, -1);
  const HeroSerializable hero = FromDocument<HeroSerializable>(R"({"EquipmentInventory": null})");
  EXPECT_EQ(hero.Inventory.GetStackableItemBy(ItemType::HeroLevel), 1);
  EXPECT_EQ(DeserializeInventory(hero.Inventory)->GetTiersForItem(ItemType::Pickaxe)->size(), 1u);
  EXPECT_EQ(hero.Health, HeroSerializable::NoHealth);
}

TEST(Saves, GiveBackInventories) {
  Inventory inventory;
  inventory.AddItem(ItemType::Wood, 5);
  inventory.AddItem(ItemType::Axe, 0);
  inventory.AddItem(ItemType::Axe, 2);
  inventory.AddItem(ItemType::Token, -77);
  inventory.AddTieredStackableItem(ItemType::Gum, 1, 3);
  inventory.AddTieredStackableItem(ItemType::Gum, 4, 0);
  const InventorySerializable record = SerializeInventory(inventory);
  EXPECT_EQ(
      Document(record),
      R"({"StackableItems":[{"k":1,"v":5}],"TieredItems":[{"k":13,"v":[0,2]}],)"
      R"("DataItems":[{"k":19,"v":[-77]}],)"
      R"("TieredStackableItems":[{"k":50,"v":{"Item1":0,"Item2":4}},{"k":50,"v":{"Item1":3,"Item2":1}}]})");
  EXPECT_EQ(Document(SerializeInventory(*DeserializeInventory(record))), Document(record));

  EquipmentInventory equipment;
  equipment.PutOn(EquipType::Snack, {GearType::Gum, RarityType::Rare});
  const EquipmentInventorySerializable worn = SerializeInventory(equipment);
  EXPECT_EQ(Document(worn), R"({"Items":[{"k":4,"v":{"Key":50,"Value":2}}]})");
  EXPECT_EQ(DeserializeInventory(worn)->Items(), equipment.Items());
}

TEST(Saves, MakeGearWithoutARarityCommon) {
  const InventorySerializable record{
      .TieredStackableItems = {{ItemType::Gum, {-1, 2}}, {ItemType::Gum, {0, 1}}}};
  EXPECT_EQ(DeserializeInventory(record)->TieredStackableItems().at(ItemType::Gum),
            (std::map<int, int>{{0, 3}}));
  const EquipmentInventorySerializable worn{
      .Items = {{EquipType::Snack, {GearType::Gum, static_cast<RarityType>(-1)}}}};
  EXPECT_EQ(DeserializeInventory(worn)->In(EquipType::Snack)->Rarity, RarityType::Common);
}

TEST(Saves, AddATokenOnce) {
  InventorySerializable inventory;
  inventory.AddToken(5);
  inventory.AddToken(5);
  inventory.AddToken(6);
  EXPECT_EQ(Document(inventory.DataItems), R"([{"k":19,"v":[5,6]}])");
  EXPECT_TRUE(inventory.HasToken(6));
  EXPECT_FALSE(inventory.HasToken(7));
}

}  // namespace
}  // namespace Varnholt::Common
