#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Varnholt {

// The words of a command, taken one by one. What is missing or too much is an error.
class ScriptWords {
 public:
  explicit ScriptWords(const std::string& line);

  bool IsEmpty() const { return _words.empty(); }
  const std::string& Line() const { return _line; }

  // `what` names the word for the one who forgot it.
  std::string Take(const std::string& what);
  double TakeNumber(const std::string& what);
  // Everything that is left, blanks included.
  std::string TakeRest(const std::string& what);
  // Takes the word if it comes next.
  bool TakeIf(const std::string& word);
  bool IsAtEnd() const { return _next == _words.size(); }
  bool IsNumberNext() const;
  void ExpectEnd() const;

 private:
  std::string _line;
  std::vector<std::string> _words;
  size_t _next = 0;
};

// Null when the text is no number.
std::optional<double> ParseNumber(const std::string& text);

}  // namespace Varnholt
