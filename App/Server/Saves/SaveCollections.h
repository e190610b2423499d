#pragma once

#include <string>
#include <vector>

#include "Engine/Records/Record.h"

namespace Varnholt::Server {

// Where the records of one kind lie in the database.
const std::string& CollectionOf(const Engine::Record& kind);
std::vector<std::string> AllCollections();

}  // namespace Varnholt::Server
