#pragma once

#include <string>
#include <vector>

namespace Engine {

// Notes that follow one another, divided by blanks:
//
//   c4  f#5  bb3   a note              c4+e4+g4   a chord
//   .              silence             c4*3       three steps long; silence too
class NoteRow {
 public:
  struct Note {
    double Steps = 1;
    // In Hz; none for a silence.
    std::vector<float> Pitches;
  };

  const std::vector<Note>& Notes() const { return _notes; }
  double Steps() const;

  std::string ToText() const { return _text; }
  // Throws when a word is no note.
  static NoteRow FromText(const std::string& text);

 private:
  std::string _text;
  std::vector<Note> _notes;
};

}  // namespace Engine
