#pragma once

#include <map>
#include <string>
#include <vector>

#include "Engine/Audio/NoteRow.h"
#include "Engine/Core/Curve.h"
#include "Engine/Records/Record.h"

namespace Engine {

DESCRIBED_ENUM(WaveForm, Sine, Triangle, Square, Saw, Noise);

// One tone or one rush of noise. Values that change in time are written as points, "value@seconds":
//
//   "Pitch": "880 440@.1", "Volume": "0 1@.005 0@.3"
//
// Seconds of the first point may be left out. The voice ends with the last point of its volume.
struct SoundVoice {
  static const Record& Description();

  WaveForm Wave = WaveForm::Sine;
  // In Hz. In an instrument, what it sounds like at the note a4 (440 Hz).
  Curve Pitch{{{0, 440}}};
  Curve Volume{{{0, 1}, {0.2, 0}}};
  // Seconds after the beginning of the sound or note.
  float Start = 0;
  // -1 left, 1 right.
  float Pan = 0;
  // The times of the volume are shares of the note's length, for tones that are held.
  bool IsHeld = false;

  // Bends the wave with a second one, at this multiple of the pitch: bells, wood and metal. The depth takes
  // points like the volume.
  float BendRatio = 2;
  Curve BendDepth{{{0, 0}}};

  // Limits in Hz, as points; 0 is none.
  Curve LowPass{{{0, 0}}};
  Curve HighPass{{{0, 0}}};
  // How much the low pass sings at its limit, from 0 to 1.
  float Resonance = 0;

  // Plays it several times, spread at random: chips, gravel, sparks.
  int Count = 1;
  float SpreadSeconds = 0;
  float SpreadSemitones = 0;
};

// A row of notes for one instrument.
struct SoundTrack {
  static const Record& Description();

  std::string Instrument;
  float Volume = 1;
  float Pan = 0;
  // Beats for each step.
  float Step = 0.5f;
  // A track that is shorter than the longest one begins anew.
  NoteRow Notes;
};

// What a sound file holds: voices that play at once, tracks, or both.
struct SoundDescription {
  static const Record& Description();

  std::vector<SoundVoice> Voices;

  float BeatsPerMinute = 90;
  std::map<std::string, std::vector<SoundVoice>> Instruments;
  std::vector<SoundTrack> Tracks;

  // The share of a room's answer, and for how many seconds it dies away.
  float Room = 0;
  float RoomSeconds = 1;
  // The volume of the whole sound. What gets louder than 1 is cut off; sound-to-wav tells the loudest moment.
  float Volume = 1;
  // What rings on at the end goes on over the beginning, so that the sound repeats without a seam.
  bool IsLoop = false;
};

}  // namespace Engine
