#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Engine/Motion/Routine.h"
#include "Engine/Services/BackEnd.h"

namespace KW {

// Asks one address after the other. The callback hears true when all have answered, false as soon as one has
// not. The reachability must outlive the routine.
//
//   StartRoutine(CheckInternetRoutine(reachability, {"https://www.example.com/"}, [](bool isOnline) {...}));
Engine::Routine CheckInternetRoutine(Engine::Reachability& reachability, std::vector<std::string> addresses,
                                     std::function<void(bool isOnline)> callback);

}  // namespace KW
