#include "Main/Play/PlayScript.h"

#include <gmock/gmock.h>

#include "Engine/App/Application.h"
#include "Engine/Scene/Prefab.h"
#include "Main/Host/HeadlessHost.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt {
namespace {

using testing::HasSubstr;

class PlayScriptTest : public testing::Test {
 protected:
  // What ended the script, or nothing.
  std::string ErrorOf(const std::string& lines) {
    Engine::Application application({ProjectFile("Content"), _folder.Path()});
    application.GetAssets().Get<Engine::Prefab>("TestIsland")->Instantiate(application.GetScene().Root());
    HeadlessHost host(application, false);
    _folder.Write("test.play", lines);
    try {
      PlayScript script(_folder.Path() / "test.play", application);
      while (!script.IsOver() && !application.HasQuit()) {
        script.BeginFrame(host);
        application.RunFrame(host.BeginFrame());
      }
      return "";
    } catch (const std::exception& error) {
      return error.what();
    }
  }

  Engine::TemporaryFolder _folder;
};

TEST_F(PlayScriptTest, EndsWithTheLineThatCannotBeDone) {
  EXPECT_EQ(ErrorOf("# nothing\n\nuntil playing 1 # at once\nwait 1\nquit\nwait 1e9"), "");
  const std::pair<const char*, const char*> cases[] = {
      {"wait", "test.play:1: wait: SECONDS is missing"},
      {"\nwait x", "test.play:2: wait x: SECONDS is a number, not \"x\""},
      {"frames 2 3", "\"3\" is too much"},
      {"dance", "There is no such command"},
      {"tap Settings/Close", "is hidden"},
      {"tap Hud/Settings\ntap Hud/Settings", "test.play:2: tap Hud/Settings: Hud/Settings is covered by"},
      {"tap Hud/Mailbox", "is nowhere in the interface"},
      {"expect Logs/Amount 1", "It says \"38\""},
      {"walk 100 100 for 3", "After 3 s the hero is at"},
      {"clock +1x", "no duration"},
      {"clock tomorrow", "no time"},
      {"service AdMediation.Load dances", "No call ends with"},
      {"service AdMediation.Dance fails", "No service has an operation"},
      {"service AdMediation.Load of unit now after 3 fails no fill", "No call of AdMediation.Load waits"},
      {"cheat currency/Fuel = 3", "This game has no debug console"},
      {"dump server nothing.json", "There is no ServerWorld"},
  };
  for (const auto& [lines, error] : cases) EXPECT_THAT(ErrorOf(lines), HasSubstr(error)) << lines;
}

}  // namespace
}  // namespace Varnholt
