#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "Engine/Core/Color.h"
#include "Engine/Core/Curve.h"
#include "Engine/Records/Enum.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {

class Record;

DESCRIBED_ENUM(ParticleShape, Dot, Puff, Sparkle, Chip, Ring, Star);

// What is drawn of one particle: a flat shape that faces the camera.
struct Particle {
  // In the world.
  glm::vec3 Position{0};
  // From edge to edge.
  float Size = 0;
  // In radians, about the line of sight.
  float Angle = 0;
  Color Tint;
};

// Throws particles while it plays: chips, dust, sparkles. It begins when its object is shown, unless it waits
// to be told, and is cleared when that is hidden. A pair of numbers in the data is a range from which each
// particle draws; one number stands for both.
class ParticleEmitter final : public ListedComponent<ParticleEmitter> {
 public:
  static const Record& Description();

  void Play(bool withChildren = true);
  // Ends the throwing; what flies lives on.
  void Stop(bool withChildren = true);
  // Whether it throws, or any particle still flies.
  bool IsPlaying() const { return _isThrowing || !_flying.empty(); }
  // Seconds for which it throws, or one round of an endless one.
  double Duration() const { return _duration; }

  // Each particle has the colour, or one between the two.
  void SetStartColors(const Color& from, const Color& to) {
    _startColor = from;
    _otherStartColor = to;
  }

  ParticleShape Shape() const { return _shape; }
  const std::vector<Particle>& Particles() const { return _particles; }

  // Moves all active emitters on.
  static void RunFrame(double seconds);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // How a particle moves. In the emitter's space if it takes its particles along, else in the world's.
  struct Flight {
    glm::vec3 Position, Velocity;
    float Age, Life, Size, Angle, Spin;
    Color Tint;
  };

  void Move(float seconds);
  void Throw(int count, float seconds);
  Flight Begin() const;
  void Fly(Flight& flight, float seconds) const;
  Particle Draw(const Flight& flight) const;

  ParticleShape _shape = ParticleShape::Dot;
  float _duration = 1;
  bool _loop = false;
  bool _waits = false;
  // How many particles come at the beginning of each round, and how many in each second.
  int _burst = 0;
  float _rate = 0;
  bool _takesParticlesAlong = false;

  // How far around the object particles begin, and within how many degrees of its up axis they fly off.
  float _radius = 0;
  float _spread = 30;
  glm::vec2 _life{1};
  glm::vec2 _speed{1};
  glm::vec2 _size{0.1f};
  glm::vec2 _spin{0};
  // How strongly particles are drawn downwards, and the share of their speed that they lose in a second.
  float _gravity = 0;
  float _drag = 0;

  Color _startColor;
  std::optional<Color> _otherStartColor;
  // The colour at the end of a particle's life.
  std::optional<Color> _endColor;
  // Factors for size and alpha, from 0, the beginning of a life, to 1, its end.
  Curve _sizeOverLife{{{0, 1}}};
  Curve _alphaOverLife{{{0, 1}, {0.7, 1}, {1, 0}}};

  bool _isThrowing = false;
  float _time = 0;
  // Particles that the rate still owes.
  float _owed = 0;
  std::vector<Flight> _flying;
  std::vector<Particle> _particles;
};

}  // namespace Engine
