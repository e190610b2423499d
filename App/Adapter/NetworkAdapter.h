#pragma once

// The road between client and server, both ways.
#include "App/Adapter/IClientAdapter.h"
#include "App/Adapter/IServerAdapter.h"
