/*
 * Turns a line of notes into pitches in Hz and lengths in steps: words are split at blanks, the
 * length is cut off at the asterisk, and the rest is split at plus signs. ParsePitch answers 0 for
 * what it cannot read, and FromText turns that into an exception that names the word.
 */
#include "Engine/Audio/NoteRow.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

namespace Engine {
namespace {

// "f#5" in Hz, or 0.
float ParsePitch(std::string_view text) {
  // Semitones above c, for the letters a to g.
  constexpr int semitones[] = {9, 11, 0, 2, 4, 5, 7};
  if (text.size() < 2 || text[0] < 'a' || text[0] > 'g') return 0;
  int semitone = semitones[text[0] - 'a'];
  if (text[1] == '#') ++semitone;
  if (text[1] == 'b') --semitone;
  const char octave = text.back();
  if (octave < '0' || octave > '9' || text.size() != (text[1] == '#' || text[1] == 'b' ? 3 : 2)) return 0;
  // Counts semitones from a4: f#5 is 12 + 6 - 9 = 9 above it, some 740 Hz.
  return 440 * std::exp2(static_cast<float>((octave - '4') * 12 + semitone - 9) / 12);
}

}  // namespace

NoteRow NoteRow::FromText(const std::string& text) {
  NoteRow row;
  row._text = text;
  std::istringstream words(text);
  for (std::string word; words >> word;) {
    Note& note = row._notes.emplace_back();
    const size_t times = word.find('*');
    // Without a readable number this gives 0, which the check below refuses.
    if (times != std::string::npos) note.Steps = std::atof(&word[times + 1]);
    std::istringstream chord(word.substr(0, times));
    for (std::string pitch; std::getline(chord, pitch, '+');) {
      if (pitch != ".") note.Pitches.push_back(ParsePitch(pitch));
    }
    if (note.Steps <= 0 || std::find(note.Pitches.begin(), note.Pitches.end(), 0) != note.Pitches.end()) {
      throw std::runtime_error(fmt::format("\"{}\" is no note such as c4, f#5*2 or c4+e4", word));
    }
  }
  return row;
}

double NoteRow::Steps() const {
  double steps = 0;
  for (const Note& note : _notes) steps += note.Steps;
  return steps;
}

}  // namespace Engine
