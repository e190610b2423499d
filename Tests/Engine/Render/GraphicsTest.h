#pragma once

#include <gtest/gtest.h>

#include <string>

#include "Engine/Render/Picture.h"

namespace Engine {

// For tests that draw: an offscreen graphics context for the whole program, which needs no display.
class GraphicsTest : public ::testing::Test {
 protected:
  static void SetUpTestSuite();
};

// Compares with pictures/NAME.png beside this file, bearing what drivers round differently. A failure leaves
// the wanted picture, the drawn one and their difference in the folder failed-pictures of the build. With
// VARNHOLT_KEEP_PICTURES=1 the drawn picture becomes the wanted one: look at it before you commit it.
// Colours and models for them lie in the folder content: those of the game may change at any time.
void ExpectPicture(const Picture& drawn, const std::string& name);

}  // namespace Engine
