#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace Engine {

// How a room answers: many short echoes that lose their brightness while they die away.
class Room {
 public:
  Room(double seconds, int sampleRate);

  struct Stereo {
    float Left, Right;
  };
  Stereo Next(float input);

 private:
  struct Echo {
    std::vector<float> Line;
    size_t Position = 0;
    float Feedback = 0.5f;
    float Dull = 0;

    float Comb(float input);
    float Diffuse(float input);
  };
  struct Side {
    std::array<Echo, 8> Combs;
    std::array<Echo, 4> Diffusers;

    float Next(float input);
  };

  Side _left;
  Side _right;
};

}  // namespace Engine
