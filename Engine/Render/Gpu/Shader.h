#pragma once

#include <functional>
#include <glm/fwd.hpp>
#include <map>
#include <string>
#include <string_view>

namespace Engine {

// A program for the graphics card. The sources begin after the version and precision lines.
class Shader {
 public:
  // A mistake in the source throws with the shader's name and the driver's words.
  Shader(std::string name, std::string_view vertexSource, std::string_view fragmentSource);
  ~Shader();
  Shader(const Shader&) = delete;
  Shader& operator=(const Shader&) = delete;

  const std::string& Name() const { return _name; }
  bool HasUniform(std::string_view name) const { return _uniforms.contains(name); }

  // Makes this the current program. Set() speaks to the current one; a uniform that the shader lacks is
  // ignored.
  void Use() const;
  void Set(std::string_view uniform, int value) const;
  void Set(std::string_view uniform, float value) const;
  void Set(std::string_view uniform, const glm::vec2& value) const;
  void Set(std::string_view uniform, const glm::vec3& value) const;
  void Set(std::string_view uniform, const glm::vec4& value) const;
  void Set(std::string_view uniform, const glm::mat4& value) const;

 private:
  int Location(std::string_view uniform) const;

  std::string _name;
  unsigned int _program;
  std::map<std::string, int, std::less<>> _uniforms;
};

}  // namespace Engine
