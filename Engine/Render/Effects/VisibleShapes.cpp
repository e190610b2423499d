/*
 * Gathers the blended effects of one view into a BlendedShapes. Each entry point walks the active
 * components of its kind and passes over those on layers the camera does not see. Marks draw
 * themselves, particles become sprites, and trails become chains of quads. Nothing is kept here
 * between calls.
 */
#include "Engine/Render/Effects/VisibleShapes.h"

#include "Engine/Motion/ParticleEmitter.h"
#include "Engine/Motion/Trail.h"
#include "Engine/Render/Effects/BlendedShapes.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

BlendedShapes::Form FormOf(ParticleShape shape) {
  switch (shape) {
    case ParticleShape::Puff: return BlendedShapes::Form::Puff;
    case ParticleShape::Sparkle: return BlendedShapes::Form::Sparkle;
    case ParticleShape::Chip: return BlendedShapes::Form::Chip;
    case ParticleShape::Ring: return BlendedShapes::Form::Ring;
    case ParticleShape::Star: return BlendedShapes::Form::Star;
    case ParticleShape::Dot: break;
  }
  // Dot leaves the switch by its break, so a value without a case of its own also ends up here.
  return BlendedShapes::Form::Dot;
}

// A band across the line of sight, which narrows towards its end.
void AddTrail(const Trail& trail, const glm::vec3& view, BlendedShapes& shapes) {
  const std::vector<Trail::Point>& points = trail.Points();
  // The direction at a point is that of the segment after it. The last point has none and takes
  // the one before: of 5 points, index 4 uses points 3 and 4. This needs two points, which the
  // loop below ensures by starting at 1.
  const auto sideAt = [&](size_t index) {
    const size_t last = std::min(index + 1, points.size() - 1);
    const glm::vec3 along = points[last].Position - points[last - 1].Position;
    const glm::vec3 across = glm::cross(along, view);
    const float length = glm::length(across);
    const float halfWidth = trail.Width() / 2 * (1 - points[index].Age);
    // The cross product is zero where two points coincide or the trail runs along the line of
    // sight. Dividing by its length would then give no valid position.
    return length > 0 ? across / length * halfWidth : glm::vec3(0);
  };
  const auto colorAt = [&](size_t index) {
    return Color(glm::mix(glm::vec4(trail.StartColor()), glm::vec4(trail.EndColor()), points[index].Age));
  };
  for (size_t i = 1; i < points.size(); ++i) {
    // Such a point is not joined to the one before it, which leaves a gap in the band.
    if (points[i].BeginsAnew) continue;
    const glm::vec3 from = points[i - 1].Position;
    const glm::vec3 to = points[i].Position;
    shapes.AddQuad({from - sideAt(i - 1), from + sideAt(i - 1), to + sideAt(i), to - sideAt(i)},
                   {colorAt(i - 1), colorAt(i - 1), colorAt(i), colorAt(i)});
  }
}

}  // namespace

void AddMarks(const Camera& camera, bool onGround, BlendedShapes& shapes) {
  for (const Mark* const mark : Mark::AllActive()) {
    if (mark->IsOnGround() == onGround && camera.Sees(mark->Object().Layer())) mark->Draw(shapes);
  }
}

void AddParticles(const Camera& camera, BlendedShapes& shapes) {
  for (const ParticleEmitter* const emitter : ParticleEmitter::AllActive()) {
    if (!camera.Sees(emitter->Object().Layer())) continue;
    for (const Particle& particle : emitter->Particles()) {
      shapes.AddSprite(particle.Position, particle.Size / 2, particle.Angle, particle.Tint,
                       FormOf(emitter->Shape()));
    }
  }
}

void AddTrails(const Camera& camera, BlendedShapes& shapes) {
  const glm::vec3 view = camera.Object().GetTransform().Forward();
  for (const Trail* const trail : Trail::AllActive()) {
    if (camera.Sees(trail->Object().Layer())) AddTrail(*trail, view, shapes);
  }
}

}  // namespace Engine
