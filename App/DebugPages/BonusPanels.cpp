/*
 * Adds debug buttons that give the hero bonuses and take them away again, straight in the server
 * world. One panel covers a fixed list of bonus types, and two more cover gathering bonuses for
 * each cheat resource. The server world is looked up at each press, so the page can be built
 * before there is one.
 */
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"
#include "Configs/Bonuses/BonusType.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

using namespace Common;

void AddBonusPanels(const KW::DebugElementsHandler& page) {
  constexpr std::pair<const char*, BonusType> bonuses[] = {
      {"monster damage bonus", BonusType::SwordDamage},
      {"hero max hp absolute value bonus", BonusType::MaxHP_Absolute},
      {"hero move speed percent value bonus", BonusType::MoveSpeed},
      {"hero attack speed percent value bonus", BonusType::AttackSpeed},
      {"hero gather speed percent value bonus", BonusType::GatherSpeed}};
  const KW::DebugElementsHandler panel = page.AddPanelGrid("Bonuses").SetFolded(true);
  // Each action captures its own copy of the type, because it is run long after the loop has
  // ended.
  for (const auto& [name, type] : bonuses) {
    panel
        .AddButton(std::string("Add ") + name,
                   OnServer([type = type](Engine::World& server) { AddBonusToHero(server, type); }))
        .AddButton(std::string("Remove ") + name,
                   OnServer([type = type](Engine::World& server) { RemoveBonusFromHero(server, type); }));
  }

  const KW::DebugElementsHandler adding = page.AddPanelVertical("Add Resource Bonuses").SetFolded(true);
  const KW::DebugElementsHandler removing = page.AddPanelGrid("Remove Resource Bonuses").SetFolded(true);
  for (const ItemType type :
       GetCheatResources({ItemType::Experience, ItemType::Pet_Bone, ItemType::Green_Ore_Teaser})) {
    // The action needs the typed number, which OnServer cannot pass on, so it finds the server
    // world itself. The preset "100" doubles what is gathered, as 100 percent becomes the factor
    // 2.
    adding.AddInputButton(Engine::EnumName(type), WithNumber([type = type](int percent) {
                            if (Engine::World* const server = FindServerWorld())
                              AddGatherResourceBonus(*server, type, percent);
                          }),
                          "100");
    removing.AddButton(Engine::EnumName(type), OnServer([type = type](Engine::World& server) {
                         RemoveGatherResourceBonus(server, type);
                       }));
  }
}

}  // namespace Varnholt
