#pragma once

#include "Engine/Services/Services.h"

namespace Engine {

class Application;

// Services that behave like real ones, without any network.
Services MakeLocalServices(Application& application);

}  // namespace Engine
