#pragma once

#include <functional>
#include <string>
#include <vector>

#include "App/Common/Saves/PlayerSaves.h"

namespace Engine {
class Clock;
class JsonValue;
}  // namespace Engine

namespace Varnholt::Server {

// The way that has led to a save, newest last: PlayerSerializable::Stretches.
//
// A game that opens a save makes up a name, and counts under it each stretch of play, from one backup to the
// next, and each resource that the hero gathers. So two games that go on from one copy differ at once,
// whatever their clocks and devices say.
using SaveHistory = std::vector<Common::StretchesSerializable>;

std::string MakeStretchName();
// Counts one more stretch of play under this name. `isIdle`: the player does nothing in it that he would
// miss.
void GoOn(Common::PlayerSerializable& player, const std::string& name, bool isIdle);
// The player prefers the save with this history to the other one. After its next stretch it contains both.
void Join(SaveHistory& history, const SaveHistory& other);
// Whether `save` has at some time been where `other` is now. Neither contains the other when both went on.
bool Contains(const SaveHistory& save, const SaveHistory& other);
// How much was played in `save` since the newest state that `other` also knows.
int64_t CountPlayBeyond(const SaveHistory& save, const SaveHistory& other);

// Damage has cost a save its latest progress, or some of its records. One that lacks records no longer
// contains any other.
void LoseProgress(Common::PlayerSerializable& player);
void LoseRecords(Common::PlayerSerializable& player);

// Changes the history in a player's document, with what damage has done to it, and nothing else: the document
// may be of another version of the game.
void ChangeHistory(Engine::JsonValue& document, const Engine::Clock& clock,
                   const std::function<void(Common::PlayerSerializable& player)>& change);

}  // namespace Varnholt::Server
