#include "Main/Play/ScriptWords.h"

#include <fmt/core.h>

#include <sstream>
#include <stdexcept>

namespace Varnholt {

std::optional<double> ParseNumber(const std::string& text) {
  std::istringstream stream(text);
  double number = 0;
  char rest = 0;
  if (!(stream >> number) || stream >> rest) return std::nullopt;
  return number;
}

ScriptWords::ScriptWords(const std::string& line) {
  std::istringstream stream(line.substr(0, line.find('#')));
  for (std::string word; stream >> word;) {
    _line += (_words.empty() ? "" : " ") + word;
    _words.push_back(word);
  }
}

std::string ScriptWords::Take(const std::string& what) {
  if (IsAtEnd()) throw std::runtime_error(fmt::format("{} is missing", what));
  return _words[_next++];
}

double ScriptWords::TakeNumber(const std::string& what) {
  const std::string word = Take(what);
  const std::optional<double> number = ParseNumber(word);
  if (!number) throw std::runtime_error(fmt::format("{} is a number, not \"{}\"", what, word));
  return *number;
}

std::string ScriptWords::TakeRest(const std::string& what) {
  std::string rest = Take(what);
  while (!IsAtEnd()) rest += " " + _words[_next++];
  return rest;
}

bool ScriptWords::TakeIf(const std::string& word) {
  if (IsAtEnd() || _words[_next] != word) return false;
  ++_next;
  return true;
}

bool ScriptWords::IsNumberNext() const {
  return !IsAtEnd() && ParseNumber(_words[_next]).has_value();
}

void ScriptWords::ExpectEnd() const {
  if (!IsAtEnd()) throw std::runtime_error(fmt::format("\"{}\" is too much", _words[_next]));
}

}  // namespace Varnholt
