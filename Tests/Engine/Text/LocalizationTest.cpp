#include "Engine/Text/Localization.h"

#include <gtest/gtest.h>

#include <set>

#include "Engine/Assets/Assets.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/Models/Material.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Text/Font.h"
#include "Engine/Text/Language.h"
#include "Engine/Text/LocalizedAsset.h"
#include "Engine/Text/TextLayout.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

class GameLanguages : public testing::Test {
 protected:
  KeyValueStore _settings{std::filesystem::path(testing::TempDir()) / "languages.json"};
  Assets _assets{ProjectFile("Content")};
};

TEST_F(GameLanguages, StartWithThePlayersChoiceThenTheDevices) {
  const auto start = [&](std::vector<std::string> device) {
    return Localization(_assets, _settings, device).SelectedCode();
  };
  EXPECT_EQ(start({}), "en") << "whose language the game lacks gets the one with Position 0";
  EXPECT_EQ(start({"xx"}), "en");
  EXPECT_EQ(start({"xx", "de-AT", "de", "en"}), "de");
  Localization localization(_assets, _settings);
  localization.Select(1);
  EXPECT_EQ(start({localization.Codes()[0]}), localization.Codes()[1]);
}

TEST_F(GameLanguages, StartWithAnotherRegionsIfThePlayersIsNotThere) {
  const TemporaryFolder content;
  for (const std::string code : {"en", "pt-BR", "zh-Hans"}) {
    content.Write("languages/Locale-" + code + ".json", "{}");
    content.Write("texts/" + code + "/UI.json", "{}");
  }
  Assets assets{content.Path()};
  const auto start = [&](std::vector<std::string> device) {
    return Localization(assets, _settings, device).SelectedCode();
  };
  EXPECT_EQ(start({"pt-PT", "pt", "en"}), "pt-BR");
  EXPECT_EQ(start({"fr-CA", "fr", "zh-CN", "zh"}), "zh-Hans");
  EXPECT_EQ(start({"z"}), "en");
}

TEST(DeviceLanguages, AreThoseOfTheSystemInThePlayersOrder) {
  using Codes = std::vector<std::string>;
  setenv("LANG", "de_AT.UTF-8", true);
  unsetenv("LC_ALL");
  unsetenv("LC_MESSAGES");
  unsetenv("LANGUAGE");
  EXPECT_EQ(DeviceLanguages(), (Codes{"de-AT", "de"}));
  setenv("LANGUAGE", "fr-CA:de_AT:en", true);
  EXPECT_EQ(DeviceLanguages(), (Codes{"fr-CA", "fr", "de-AT", "de", "en"}));
  // All other tests know English only.
  unsetenv("LANG");
  unsetenv("LANGUAGE");
}

TEST_F(GameLanguages, AnnounceEachChangeOnceAndOnlyWhenReady) {
  Localization localization(_assets, _settings);
  std::vector<std::string> heard;
  const Subscription changes =
      localization.Changed.Subscribe([&](const std::string& code) { heard.push_back(code); });
  localization.Select(1);
  EXPECT_FALSE(localization.IsReady());
  EXPECT_TRUE(heard.empty());
  localization.RunFrame();
  localization.RunFrame();
  localization.Select(1);
  localization.Select(99);
  EXPECT_EQ(heard, (std::vector<std::string>{localization.Codes()[1], localization.Codes()[0]}));
}

TEST_F(GameLanguages, StandInForMissingTextsWithALineInTheLog) {
  Localization localization(_assets, _settings);
  std::vector<std::string> lines;
  const Subscription log = Log::Listen([&](const LogEntry& entry) { lines.push_back(entry.Text); });
  EXPECT_EQ(localization.Text("UI", ""), "");
  EXPECT_TRUE(lines.empty());
  EXPECT_EQ(localization.Text("UI", "no_such_text"), "no_such_text");
  EXPECT_EQ(localization.Text("NoTable", "x"), "x");
  EXPECT_EQ(lines.size(), 2);
}

TEST_F(GameLanguages, DoWithoutADamagedOne) {
  const TemporaryFolder content;
  content.Write("languages/Locale-de.json", R"({"Position": 0})");
  content.Write("languages/Locale-en.json", R"({"Position": 1})");
  content.Write("texts/de/UI.json", R"({"ok": "Gut)");
  content.Write("texts/en/UI.json", R"({"ok": "Fine"})");
  Assets assets(content.Path());
  const Localization localization(assets, _settings, std::vector<std::string>{"de"});
  EXPECT_EQ(localization.Codes(), std::vector<std::string>{"en"});
  EXPECT_EQ(localization.Text("UI", "ok"), "Fine");
}

// Each entry of one language must exist in all others, and the font must be able to show it.
TEST_F(GameLanguages, AreCompleteAndCanBeShown) {
  const Localization localization(_assets, _settings);
  ASSERT_EQ(localization.Codes().size(), _assets.Keys(Language::AssetKind).size());
  std::set<std::pair<std::string, std::string>> entries;
  for (const std::string& code : localization.Codes()) {
    for (const auto& [table, texts] : _assets.Get<Language>("Locale-" + code)->Tables)
      for (const auto& [key, text] : texts) entries.emplace(table, key);
  }
  for (size_t i = 0; i < localization.Codes().size(); ++i) {
    const std::string& code = localization.Codes()[i];
    const AssetRef<Font> font = LocalizedAsset{"Fonts", "font"}.Load<Font>(localization, _assets, i);
    ASSERT_TRUE(font) << code;
    EXPECT_TRUE((LocalizedAsset{"Fonts", "font_material"}.Load<Material>(localization, _assets, i))) << code;
    TextLayout layout;
    layout.SetFont(font.Share());
    for (const auto& [table, key] : entries) {
      const std::string* const entry = localization.Find(table, key, i);
      EXPECT_TRUE(entry) << code << " lacks " << table << "/" << key;
      if (!entry) continue;
      layout.SetText(*entry);
      for (const PlacedGlyph& glyph : layout.Glyphs())
        EXPECT_NE(glyph.Glyph.Index, 0) << code << " " << table << "/" << key << ": no glyph for a character";
    }
  }
}

}  // namespace
}  // namespace Engine
