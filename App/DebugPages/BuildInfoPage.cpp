/*
 * Adds a debug page with the parameters of the build on one side and the screen's measurements on
 * the other. The build number stands in both panels.
 */
#include <fmt/core.h>

#include "App/DebugPages/DebugPages.h"
#include "Engine/App/Application.h"
#include "KW/BuildParameters/BuildParameters.h"

namespace Varnholt {
namespace {

// Gives the words a capital letter, where fmt would print "true" and "false".
const char* ToText(bool value) {
  return value ? "True" : "False";
}

}  // namespace

void AddBuildInfoPage(const KW::DebugElementsHandler& tabs) {
  const auto build = KW::BuildParametersDataInternal::Read(VARNHOLT_BUILD_PARAMETERS);
  // Without build parameters there is no page at all, not even the screen panel.
  if (!build) return;
  const std::string number = fmt::format("BuildNumber: {}", build->BuildNumber);
  const KW::DebugElementsHandler columns = tabs.AddPage("Build Info").AddPanelHorizontal();
  columns.AddPanelVertical("build props.")
      .AddInfo("Branch: " + build->BranchName)
      .AddInfo(fmt::format("AndroidBuildAppBundle: {}", ToText(build->AndroidBuildAppBundle)))
      .AddInfo("Revision: " + build->Revision)
      .AddInfo(fmt::format("Allow Debugging: {}", ToText(build->AllowDebugging)))
      .AddInfo(fmt::format("Development Build: {}", ToText(build->DevelopmentBuild)))
      .AddInfo(number);

  const Engine::Screen& screen = Engine::Application::Current().GetScreen();
  // Corners at (0, 50) and (1080, 2290), for example, give a safe area of 1080x2240.
  const glm::vec2 safe = screen.SafeMax - screen.SafeMin;
  columns.AddPanelVertical("debug info")
      .AddInfo(number)
      .AddInfo(fmt::format("Screen: {}x{}", screen.Size.x, screen.Size.y))
      .AddInfo(fmt::format("Screen safe area: {}x{}", safe.x, safe.y));
}

}  // namespace Varnholt
