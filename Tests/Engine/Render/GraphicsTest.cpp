/*
 * Provides the offscreen window that graphics tests draw with, and compares a drawn picture with a
 * stored one. Small deviations are borne, since drivers do not draw alike to the last bit. When
 * too many pixels differ, the wanted and the drawn picture and their difference are saved for a
 * look.
 */
#include "GraphicsTest.h"

#include <cstdlib>
#include <filesystem>

#include "Engine/Render/Gpu/GraphicsWindow.h"
#include "Tests/ProjectFile.h"

namespace Engine {
namespace {

// A pixel differs if one channel is more than 12 of 255 off, and 0.5% of such pixels are borne: 20
// in a picture of 64 by 64.
constexpr int BorneDifference = 12;
constexpr double BorneShare = 0.005;

int DifferenceAt(const Picture& a, const Picture& b, int x, int y) {
  int difference = 0;
  for (int channel = 0; channel < 4; ++channel) {
    difference = std::max(difference, std::abs(a.At(x, y)[channel] - b.At(x, y)[channel]));
  }
  return difference;
}

}  // namespace

void GraphicsTest::SetUpTestSuite() {
  // Where the processor draws, Mesa otherwise mixes pixels of a picture roughly, and on ARM rounds them down.
  setenv("GALLIVM_PERF", "no_aos_sampling", 0);
  // Made once and shared by all suites, after the variable is set, so that the driver finds it.
  static GraphicsWindow window("Tests", {64, 64}, GraphicsWindow::Place::Offscreen);
}

void ExpectPicture(const Picture& drawn, const std::string& name) {
  const std::filesystem::path wantedFile =
      ProjectFile("Tests/Engine/Render/pictures") / (name + ".png");
  // Stores the drawn picture as the new wanted one and compares nothing.
  if (std::getenv("VARNHOLT_KEEP_PICTURES")) {
    drawn.SavePng(wantedFile);
    return;
  }
  const std::filesystem::path failed = "failed-pictures";
  std::filesystem::create_directories(failed);
  const Picture wanted = std::filesystem::exists(wantedFile) ? Picture::Load(wantedFile) : Picture();
  if (wanted.Size != drawn.Size) {
    drawn.SavePng(failed / (name + "-drawn.png"));
    FAIL() << name << ": there is no wanted picture of the drawn one's size; see " << failed;
  }

  Picture difference(drawn.Size);
  int differing = 0;
  for (int y = 0; y < drawn.Size.y; ++y) {
    for (int x = 0; x < drawn.Size.x; ++x) {
      const int amount = DifferenceAt(drawn, wanted, x, y);
      if (amount > BorneDifference) ++differing;
      // Four times the difference, so that even small ones can be seen.
      std::fill_n(difference.At(x, y), 3, static_cast<uint8_t>(std::min(255, amount * 4)));
      difference.At(x, y)[3] = 255;
    }
  }
  const double share = static_cast<double>(differing) / (drawn.Size.x * drawn.Size.y);
  if (share <= BorneShare) return;
  wanted.SavePng(failed / (name + "-wanted.png"));
  drawn.SavePng(failed / (name + "-drawn.png"));
  difference.SavePng(failed / (name + "-difference.png"));
  ADD_FAILURE() << name << ": " << share * 100 << "% of the pixels differ; see "
                << std::filesystem::absolute(failed);
}

}  // namespace Engine
