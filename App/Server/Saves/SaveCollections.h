#pragma once

#include <string>
#include <vector>

#include "Engine/Records/Record.h"

namespace Varnholt::Server {

// Where the records of one kind lie in the database.
const std::string& CollectionOf(const Engine::Record& kind);
std::vector<std::string> AllCollections();
// Whether its records tell when and where the save was played, and nothing of what the player has done.
bool TellsOfPlay(const std::string& collection);

}  // namespace Varnholt::Server
