/*
 * Throws particles and moves them until their life ends. RunFrame passes the frame's seconds to
 * the playing emitters; Move then flies the old particles, throws new ones, drops those whose life
 * is over and rebuilds the list of drawable particles from the rest. Play and Stop only switch the
 * throwing, so particles in flight go on, while disabling removes them at once.
 */
#include "Engine/Motion/ParticleEmitter.h"

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

Random& Chance() {
  return Application::Current().GetLookChance();
}

float Draw(const glm::vec2& range) {
  return Chance().Range(range.x, range.y);
}

// A random direction, evenly spread over the part of a ball's surface that lies within `spread` degrees of
// its top.
glm::vec3 DrawDirection(float spread) {
  // Equal steps of height cut equal areas from a ball's surface, so an even height gives an even
  // spread; an even angle would crowd the top. A spread of 0 throws straight up, 90 over the upper
  // half, 180 all around.
  const float height = Chance().Range(std::cos(glm::radians(spread)), 1.0f);
  const float width = std::sqrt(std::max(0.0f, 1 - height * height));
  const float turn = Chance().Range(0.0f, glm::radians(360.0f));
  return {width * std::cos(turn), height, width * std::sin(turn)};
}

Color Blend(const Color& from, const Color& to, float share) {
  return Color(glm::mix(glm::vec4(from), glm::vec4(to), share));
}

}  // namespace

DESCRIBE_COMPONENT(ParticleEmitter, _shape, _duration, _loop, _waits, _burst, _rate, _takesParticlesAlong,
                   _radius, _spread, _life, _speed, _size, _spin, _gravity, _drag, _startColor,
                   _otherStartColor, _endColor, _sizeOverLife, _alphaOverLife);

void ParticleEmitter::Play(bool withChildren) {
  if (withChildren)
    return Object().VisitTree<ParticleEmitter>([](ParticleEmitter& each) { each.Play(false); });
  if (!IsActive()) return;
  _isThrowing = true;
  _time = _owed = 0;
}

void ParticleEmitter::Stop(bool withChildren) {
  if (withChildren)
    return Object().VisitTree<ParticleEmitter>([](ParticleEmitter& each) { each.Stop(false); });
  _isThrowing = false;
}

void ParticleEmitter::OnEnabled() {
  ListedComponent::OnEnabled();
  if (!_waits) Play(false);
}

void ParticleEmitter::OnDisabled() {
  ListedComponent::OnDisabled();
  _isThrowing = false;
  _flying.clear();
  _particles.clear();
}

void ParticleEmitter::RunFrame(double seconds) {
  // Two frames may come at the same moment, and a burst comes once.
  if (seconds <= 0) return;
  for (ParticleEmitter* const emitter : AllActive()) {
    if (emitter->IsPlaying()) emitter->Move(static_cast<float>(seconds));
  }
}

void ParticleEmitter::Move(float seconds) {
  // Comes before the throwing, because Throw already moves new particles by their part of this
  // frame.
  for (Flight& flight : _flying) Fly(flight, seconds);
  if (_isThrowing) {
    // A time of exactly 0 marks the start of a pass, so the burst comes once in each.
    if (_time == 0) Throw(_burst, seconds);
    // Carries the fraction over to the next frame: at a rate of 10, a frame of 0.25 seconds owes
    // 2.5, throws 2 and keeps 0.5. Without a loop only the time left in the pass counts.
    _owed += _rate * std::min(seconds, _loop ? seconds : _duration - _time);
    Throw(static_cast<int>(_owed), seconds);
    _owed -= std::floor(_owed);
    _time += seconds;
    if (_time >= _duration) {
      _time = 0;
      _isThrowing = _loop;
    }
  }
  // Must come before the drawing: whatever stays has a life longer than its age, so Draw never
  // divides by zero.
  std::erase_if(_flying, [](const Flight& flight) { return flight.Age >= flight.Life; });
  _particles.clear();
  for (const Flight& flight : _flying) _particles.push_back(Draw(flight));
}

// The particles begin at moments spread over the frame, so that a slow one throws no clouds.
void ParticleEmitter::Throw(int count, float seconds) {
  for (int i = 0; i < count; ++i) {
    Flight flight = Begin();
    // Two particles in a frame of 0.1 seconds start with 0.025 and 0.075 seconds of flight behind
    // them.
    Fly(flight, seconds * (static_cast<float>(i) + 0.5f) / static_cast<float>(count));
    _flying.push_back(flight);
  }
}

ParticleEmitter::Flight ParticleEmitter::Begin() const {
  Flight flight{};
  const glm::vec3 direction = DrawDirection(_spread);
  flight.Position = direction * Chance().Range(0.0f, _radius);
  // The namespace is needed, as the member Draw hides the function that draws from a range.
  flight.Velocity = direction * Engine::Draw(_speed);
  // Particles that are not taken along live in world space from here on. The others stay in the
  // emitter's space, and Draw places them anew each frame.
  if (!_takesParticlesAlong) {
    const Transform& transform = Object().GetTransform();
    flight.Position = transform.PointToWorld(flight.Position);
    flight.Velocity = transform.Rotation() * flight.Velocity;
  }
  flight.Life = Engine::Draw(_life);
  flight.Size = Engine::Draw(_size);
  flight.Angle = Chance().Range(0.0f, 360.0f);
  flight.Spin = Engine::Draw(_spin);
  flight.Tint = Blend(_startColor, _otherStartColor.value_or(_startColor), Chance().Value());
  return flight;
}

void ParticleEmitter::Fly(Flight& flight, float seconds) const {
  flight.Age += seconds;
  flight.Velocity.y -= _gravity * seconds;
  // The power makes the drag independent of the frame rate: with 0.5, half the speed is left after
  // a second, in however many steps.
  flight.Velocity *= std::pow(1 - _drag, seconds);
  flight.Position += flight.Velocity * seconds;
  flight.Angle += flight.Spin * seconds;
}

Particle ParticleEmitter::Draw(const Flight& flight) const {
  const float age = flight.Age / flight.Life;
  Particle particle;
  particle.Position =
      _takesParticlesAlong ? Object().GetTransform().PointToWorld(flight.Position) : flight.Position;
  particle.Size = flight.Size * _sizeOverLife.At(age);
  particle.Angle = glm::radians(flight.Angle);
  particle.Tint = Blend(flight.Tint, _endColor.value_or(flight.Tint), age);
  // Comes after the blend, so the curve scales the alpha already mixed from both colors.
  particle.Tint.a *= _alphaOverLife.At(age);
  return particle;
}

}  // namespace Engine
