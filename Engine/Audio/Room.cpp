/*
 * Gives a mono signal the echoes of a room, one sample per call. For each ear eight combs run side
 * by side, and their sum passes through four diffusers in a row. Each echo is a ring buffer whose
 * length is its delay.
 */
#include "Engine/Audio/Room.h"

#include <cmath>

namespace Engine {
namespace {

// In milliseconds, without common divisors, so that the echoes never fall together.
constexpr std::array<double, 8> CombDelays = {25.3, 26.9, 29.0, 30.7, 32.2, 33.8, 35.3, 36.7};
constexpr std::array<double, 4> DiffuserDelays = {12.6, 10.0, 7.7, 5.1};
// In milliseconds. The lines of the right side are a little longer, so that the ears hear
// different echoes and the room seems wide.
constexpr double RightIsLater = 0.52;

}  // namespace

Room::Room(double seconds, int sampleRate) {
  for (Side* side : {&_left, &_right}) {
    const double later = side == &_right ? RightIsLater : 0;
    const auto lineFor = [&](double delay) {
      return std::vector<float>(static_cast<size_t>((delay + later) / 1000 * sampleRate));
    };
    for (size_t i = 0; i < CombDelays.size(); ++i) {
      side->Combs[i].Line = lineFor(CombDelays[i]);
      // After the given time a thousandth of the sound is left.
      side->Combs[i].Feedback = static_cast<float>(std::pow(0.001, CombDelays[i] / 1000 / seconds));
    }
    for (size_t i = 0; i < DiffuserDelays.size(); ++i) side->Diffusers[i].Line = lineFor(DiffuserDelays[i]);
  }
}

Room::Stereo Room::Next(float input) {
  return {_left.Next(input), _right.Next(input)};
}

float Room::Side::Next(float input) {
  float sum = 0;
  for (Echo& comb : Combs) sum += comb.Comb(input);
  for (Echo& diffuser : Diffusers) sum = diffuser.Diffuse(sum);
  return sum / static_cast<float>(Combs.size());
}

float Room::Echo::Comb(float input) {
  float& place = Line[Position];
  const float output = place;
  // Follows the output only in part, which smooths it: high tones lose more with each round than
  // low ones.
  Dull += (output - Dull) * 0.72f;
  place = input + Dull * Feedback;
  if (++Position == Line.size()) Position = 0;
  return output;
}

float Room::Echo::Diffuse(float input) {
  float& place = Line[Position];
  const float output = place - input;
  // The old value of the place goes into both results, so it is overwritten last.
  place = input + place * Feedback;
  if (++Position == Line.size()) Position = 0;
  return output;
}

}  // namespace Engine
