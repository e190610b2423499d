#pragma once

#include <vector>

namespace Varnholt::Common {
struct GameConfig;
struct GameSerializable;
struct ItemAmount;
}  // namespace Varnholt::Common

// Saves outlive the design data that they were played with. What has changed since is settled here, before
// the worlds are composed from the save: in it, and where it is stored.
//
// 1. Nobody is left without a way on, or poorer than before.
// 2. A save that fits the design data stays as it is.
namespace Varnholt::Server {

class StorageManager;
struct Past;

void SettleContentChanges(StorageManager& storage, Common::GameSerializable& save,
                          const Common::GameConfig& config);

// The hero goes on where today's story fits best what he has done, and on his quest in the phase that was
// running. A reward that still waited for the player is his when another quest comes. If damage has cost the
// save his quest, what he has opened tells where he was.
void SettleQuest(StorageManager& storage, Common::GameSerializable& save, const Common::GameConfig& config);

// What the scenes behind the hero leave on this map today is there: monsters are awake, obstacles stand where
// they were moved to, whoever has something to say can be spoken to.
void SettleScenes(StorageManager& storage, Common::GameSerializable& save, const Common::GameConfig& config,
                  const Past& past);

// What is free now is open. What was paid on a platform and is no longer asked for there comes back.
void SettleLand(StorageManager& storage, Common::GameSerializable& save, const Common::GameConfig& config);

// What lies in a workshop that no longer works with it, wants more of it for an order, or is no more, comes
// back, and so does all that was paid on maps that are gone.
void SettleWorkshops(StorageManager& storage, Common::GameSerializable& save,
                     const Common::GameConfig& config);

// The hero has at least the level, the tokens, the tools and the outfits that the quests behind him give or
// ask for today, and the tokens of what he has opened.
void SettleHero(StorageManager& storage, Common::GameSerializable& save, const Common::GameConfig& config,
                const Past& past);

// The hero's outfits, gear and gifts of time do what they do today, and what the game no longer has does
// nothing.
void SettleBonuses(StorageManager& storage, Common::GameSerializable& save, const Common::GameConfig& config);

// A raid that is no more gives its reward if it was won, and otherwise gives back what it cost.
void SettleRaid(StorageManager& storage, Common::GameSerializable& save, const Common::GameConfig& config);

// The hero has what the player can no longer take himself.
void GiveDueReward(StorageManager& storage, Common::GameSerializable& save, const Common::GameConfig& config,
                   const std::vector<Common::ItemAmount>& reward);

}  // namespace Varnholt::Server
