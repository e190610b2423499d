/*
 * Searches the project's source text to verify that each catalogued message is both sent and heard
 * somewhere, or is declared with a remark that it is not. Code and message declarations are read
 * separately, because a declaration alone must not count as a use.
 */
#include <gmock/gmock.h>

#include <fstream>
#include <regex>
#include <sstream>

#include "App/Common/Messages/MessageCatalogue.h"
#include "Tests/ProjectFile.h"

namespace Varnholt::Common {
namespace {

// A file counts as a message file if its direct parent folder is named "Messages"; the flag
// selects either those or all others.
std::string ReadSources(const std::vector<const char*>& folders, bool areMessages) {
  std::ostringstream text;
  for (const char* const folder : folders) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(ProjectFile(folder))) {
      const std::filesystem::path& path = entry.path();
      const bool isMessage = path.parent_path().filename() == "Messages";
      if (isMessage != areMessages || (path.extension() != ".cpp" && path.extension() != ".h")) continue;
      text << std::ifstream(path).rdbuf();
    }
  }
  return text.str();
}

// Names that stand where the pattern has its group.
std::set<std::string> Find(const std::string& text, const char* pattern) {
  std::set<std::string> names;
  const std::regex regex(pattern);
  for (std::sregex_iterator match(text.begin(), text.end(), regex), end; match != end; ++match)
    names.insert((*match)[1]);
  return names;
}

// A message that only one side knows says so where it is declared: "Nobody sends it: ...".
TEST(MessageUse, EachIsSentAndHeard) {
  const std::string code = ReadSources({"App", "ThirdPartyIntegration"}, false);
  const std::string messages = ReadSources({"App"}, true);
  // Matches a message name followed by a brace, as in "FooMessage{", or by a variable declared
  // with it, directly or as a template argument.
  const std::set<std::string> sent = Find(code, R"((\w+Message)\s*(?:\{|> \w+;| \w+[;{]))");
  // Matches a name taken by a const reference or given to Borrowed, Subscribe or Wait.
  const std::set<std::string> heard = Find(code, R"((?:const |Borrowed<|Subscribe<|Wait<)(\w+Message)[&>])");
  // The remark may be followed by more comment lines, but the struct has to come directly after
  // them.
  const std::set<std::string> unsent =
      Find(messages, R"(Nobody sends it[^\n]*\n(?://[^\n]*\n)*struct (\w+))");
  const std::set<std::string> unheard =
      Find(messages, R"(Nobody hears it[^\n]*\n(?://[^\n]*\n)*struct (\w+))");
  for (const MessageType* const type : MessageCatalogue()) {
    const std::string name(type->Name);
    // Exactly one of the two must hold, so an outdated remark fails just like a message that is
    // never sent.
    EXPECT_NE(sent.contains(name), unsent.contains(name))
        << name << " is never sent, or is although it says no";
    EXPECT_NE(heard.contains(name), unheard.contains(name))
        << name << " is never heard, or is although it says no";
  }
}

}  // namespace
}  // namespace Varnholt::Common
