#include "Engine/Render/Gpu/Shader.h"

#include <GLES3/gl3.h>
#include <fmt/core.h>

#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>

namespace Engine {
namespace {

// Phones draw twice as fast with half the precision, which is enough for colours: those are `mediump`.
constexpr std::string_view Preamble =
    "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2DShadow;\n#line "
    "1\n";

std::string ReadLog(GLuint id, void (*getLength)(GLuint, GLenum, GLint*),
                    void (*getLog)(GLuint, GLsizei, GLsizei*, GLchar*)) {
  GLint length = 0;
  getLength(id, GL_INFO_LOG_LENGTH, &length);
  std::string log(static_cast<size_t>(std::max(length, 1)), '\0');
  getLog(id, length, nullptr, log.data());
  return log;
}

GLuint Compile(const std::string& name, GLenum stage, const ShaderSource& source) {
  const GLuint id = glCreateShader(stage);
  std::vector<const GLchar*> texts{Preamble.data()};
  std::vector<GLint> lengths{static_cast<GLint>(Preamble.size())};
  for (const std::string_view part : source.Parts) {
    texts.push_back(part.data());
    lengths.push_back(static_cast<GLint>(part.size()));
  }
  glShaderSource(id, static_cast<GLsizei>(texts.size()), texts.data(), lengths.data());
  glCompileShader(id);
  GLint isCompiled = 0;
  glGetShaderiv(id, GL_COMPILE_STATUS, &isCompiled);
  if (!isCompiled) {
    const std::string log = ReadLog(id, glGetShaderiv, glGetShaderInfoLog);
    glDeleteShader(id);
    throw std::runtime_error(fmt::format("The {} shader {} does not compile: {}",
                                         stage == GL_VERTEX_SHADER ? "vertex" : "fragment", name, log));
  }
  return id;
}

}  // namespace

Shader::Shader(std::string name, const ShaderSource& vertexSource, const ShaderSource& fragmentSource)
    : _name(std::move(name)) {
  const GLuint vertex = Compile(_name, GL_VERTEX_SHADER, vertexSource);
  const GLuint fragment = Compile(_name, GL_FRAGMENT_SHADER, fragmentSource);
  _program = glCreateProgram();
  glAttachShader(_program, vertex);
  glAttachShader(_program, fragment);
  glLinkProgram(_program);
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  GLint isLinked = 0;
  glGetProgramiv(_program, GL_LINK_STATUS, &isLinked);
  if (!isLinked) {
    const std::string log = ReadLog(_program, glGetProgramiv, glGetProgramInfoLog);
    glDeleteProgram(_program);
    throw std::runtime_error(fmt::format("The shader {} does not link: {}", _name, log));
  }

  GLint count = 0;
  glGetProgramiv(_program, GL_ACTIVE_UNIFORMS, &count);
  for (GLint i = 0; i < count; ++i) {
    std::array<GLchar, 128> uniform{};
    GLint size = 0;
    GLenum type = 0;
    glGetActiveUniform(_program, static_cast<GLuint>(i), uniform.size(), nullptr, &size, &type,
                       uniform.data());
    _uniforms.emplace(uniform.data(), glGetUniformLocation(_program, uniform.data()));
  }
}

Shader::~Shader() {
  glDeleteProgram(_program);
}

void Shader::Use() const {
  glUseProgram(_program);
}

int Shader::Location(std::string_view uniform) const {
  const auto found = _uniforms.find(uniform);
  return found != _uniforms.end() ? found->second : -1;
}

void Shader::Set(std::string_view uniform, int value) const {
  glUniform1i(Location(uniform), value);
}
void Shader::Set(std::string_view uniform, float value) const {
  glUniform1f(Location(uniform), value);
}
void Shader::Set(std::string_view uniform, const glm::vec2& value) const {
  glUniform2fv(Location(uniform), 1, glm::value_ptr(value));
}
void Shader::Set(std::string_view uniform, const glm::vec3& value) const {
  glUniform3fv(Location(uniform), 1, glm::value_ptr(value));
}
void Shader::Set(std::string_view uniform, const glm::vec4& value) const {
  glUniform4fv(Location(uniform), 1, glm::value_ptr(value));
}
void Shader::Set(std::string_view uniform, const glm::mat4& value) const {
  glUniformMatrix4fv(Location(uniform), 1, GL_FALSE, glm::value_ptr(value));
}

}  // namespace Engine
