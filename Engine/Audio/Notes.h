#pragma once

#include <string_view>
#include <vector>

namespace Engine {

// A note of a track: a silence has no pitches, a chord has several.
struct Note {
  double Steps = 1;
  // In Hz.
  std::vector<float> Pitches;
};

// Reads "c4 e4+g4*2 . bb3". Throws when a word is no note.
std::vector<Note> ParseNotes(std::string_view text);

}  // namespace Engine
