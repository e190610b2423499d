#pragma once

#include "Engine/App/Screen.h"

namespace Varnholt {

// Where everything has to fit: an ordinary phone, a large one, a small one without a notch, and a tablet.
inline const Engine::Screen Screens[] = {
    {},
    {.Size = {1170, 2532}, .SafeMin = {0, 102}, .SafeMax = {1170, 2391}},
    {.Size = {720, 1280}, .SafeMin = {0, 0}, .SafeMax = {720, 1280}},
    {.Size = {1536, 2048}, .SafeMin = {0, 0}, .SafeMax = {1536, 2048}},
};

}  // namespace Varnholt
