#include <glm/gtc/constants.hpp>

#include "Engine/App/Application.h"
#include "Engine/Render/Effects/BlendedShapes.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Render/Models/HexTile.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/World/Water.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

// How far marks lie above the ground, so that they do not flicker with it.
constexpr float OverGround = 0.02f;

glm::vec3 Around(const glm::vec3& center, float angle, float radius) {
  return center + glm::vec3(std::cos(angle) * radius, 0, std::sin(angle) * radius);
}

// Four corners of a band between two radii and two angles.
std::array<glm::vec3, 4> Sector(const glm::vec3& center, float from, float to, float inner, float outer) {
  return {Around(center, from, inner), Around(center, from, outer), Around(center, to, outer),
          Around(center, to, inner)};
}

}  // namespace

DESCRIBE_COMPONENT(ContactDisc, Radius, Alpha);
DESCRIBE_COMPONENT(LightPool, Radius, Tint, Alpha);
DESCRIBE_COMPONENT(GroundRing, Radius, Width, Angle, Tint, Fill, FillTime);
DESCRIBE_COMPONENT(DashedHex, Tint, Alpha);
DESCRIBE_COMPONENT(LightColumn, Radius, Height, Tint, Alpha);

void ContactDisc::Draw(BlendedShapes& shapes) const {
  const Transform& transform = Object().GetTransform();
  const glm::vec3 center = transform.Position() + glm::vec3(0, OverGround, 0);
  const Color color = shapes.Colors().Mix("contact").WithAlpha(Alpha);
  shapes.AddFlat(center, Radius * transform.Scale().x, color, BlendedShapes::Form::Shade);
}

void LightPool::Draw(BlendedShapes& shapes) const {
  const Color sun = shapes.Colors().Mix("sun");
  const float darkness = glm::smoothstep(0.1f, 0.4f, 1 - (sun.r + sun.g + sun.b) / 3);
  if (darkness == 0) return;
  const Transform& transform = Object().GetTransform();
  const glm::vec3 center = transform.Position() + glm::vec3(0, OverGround, 0);
  const Color color = shapes.Colors().Mix(Tint).WithAlpha(Alpha * darkness);
  shapes.AddFlat(center, Radius * transform.Scale().x, color, BlendedShapes::Form::Shade);
}

void GroundRing::OnEnabled() {
  Mark::OnEnabled();
  if (FillTime > 0) Fill = 0;
}

void GroundRing::OnFrame() {
  const float seconds = static_cast<float>(Application::Current().GetClock().FrameTime());
  if (FillTime > 0) Fill = std::min(1.0f, Fill + Speed * seconds / FillTime);
}

void GroundRing::Draw(BlendedShapes& shapes) const {
  const Transform& transform = Object().GetTransform();
  const glm::vec3 center = transform.Position() + glm::vec3(0, 2 * OverGround, 0);
  const float radius = Radius * transform.Scale().x;
  const float filled = (radius - Width) * std::min(Fill, 1.0f);
  const Color color = shapes.Colors().Mix(Tint);
  const Color inside = Color(glm::mix(glm::vec4(color), glm::vec4(1), 0.3f)).WithAlpha(0.75f);
  const bool isWhole = Angle >= 360;
  if (isWhole && filled > 0) shapes.AddFlat(center, filled, inside, BlendedShapes::Form::Dot);

  constexpr int Steps = 32;
  const glm::vec3 ahead = transform.Rotation() * glm::vec3(0, 0, 1);
  const float opening = glm::radians(Angle);
  const float start = std::atan2(ahead.z, ahead.x) - opening / 2;
  for (int i = 0; i < Steps; ++i) {
    const float from = start + opening * static_cast<float>(i) / Steps;
    const float to = from + opening / Steps;
    shapes.AddQuad(Sector(center, from, to, radius - Width, radius), color);
    if (!isWhole) shapes.AddQuad(Sector(center, from, to, 0, filled), inside);
  }
}

void DashedHex::Draw(BlendedShapes& shapes) const {
  constexpr int Dashes = 4;
  constexpr float Filled = 0.64f;
  const float scale = Object().GetTransform().Scale().x;
  const float inner = 2.695f * scale;
  const float outer = 2.895f * scale;
  const float shallows = 3.215f * scale;
  glm::vec3 center = Object().GetTransform().Position();
  center.y = Water::Level + 0.03f;
  const Color foam = shapes.Colors().Mix(Tint).WithAlpha(Alpha);
  const Color shallow = shapes.Colors().Mix("waterShore");
  const Color rim = shallow.WithAlpha(0.3f);
  const Color middle = shallow.WithAlpha(0.1f);
  for (int side = 0; side < 6; ++side) {
    const float from = glm::two_pi<float>() / 6 * static_cast<float>(side);
    const float to = from + glm::two_pi<float>() / 6;
    shapes.AddQuad({center, Around(center, from, shallows), Around(center, to, shallows), center},
                   {middle, rim, rim, middle});
    const std::array<glm::vec3, 4> line = Sector(center, from, to, inner, outer);
    for (int dash = 0; dash < Dashes; ++dash) {
      const float start = (static_cast<float>(dash) + (1 - Filled) / 2) / Dashes;
      const float end = start + Filled / Dashes;
      shapes.AddQuad({glm::mix(line[0], line[3], start), glm::mix(line[1], line[2], start),
                      glm::mix(line[1], line[2], end), glm::mix(line[0], line[3], end)},
                     foam);
    }
  }
}

void LightColumn::Draw(BlendedShapes& shapes) const {
  constexpr int Steps = 20;
  constexpr float Step = glm::two_pi<float>() / Steps;
  const Transform& transform = Object().GetTransform();
  const float scale = transform.Scale().x;
  const glm::vec3 foot = transform.Position();
  const glm::vec3 top = foot + glm::vec3(0, Height * scale, 0);
  const Color bright = shapes.Colors().Mix(Tint).WithAlpha(Alpha);
  const Color gone = bright.WithAlpha(0);
  // Light has no outline.
  const auto at = [&](float angle) { return bright.WithAlpha(Alpha * shapes.Facing(Around({}, angle, 1))); };
  for (int i = 0; i < Steps; ++i) {
    const float from = Step * static_cast<float>(i);
    const float to = from + Step;
    shapes.AddQuad({Around(foot, from, Radius * scale), Around(top, from, Radius * scale),
                    Around(top, to, Radius * scale), Around(foot, to, Radius * scale)},
                   {at(from), gone, gone, at(to)});
  }
}

}  // namespace Engine
