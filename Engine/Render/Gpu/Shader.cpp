/*
 * Builds a program from two sources and sets its uniforms. The constructor only hands the work to
 * the driver and asks for no result, since asking would make it wait. The first Use() or Set()
 * does ask, through GetUniforms(), which also fills the map of locations that later calls read.
 * Values go to whichever program is current, so Use() has to come before Set().
 */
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
  // Without a log the length is 0; one character still gives a valid, empty text.
  std::string log(static_cast<size_t>(std::max(length, 1)), '\0');
  getLog(id, length, nullptr, log.data());
  // The length counts the closing zero, which the way through c_str() drops.
  return log.c_str();
}

// The preamble goes first, because #version must come before all else. The lengths go along since
// a string_view need not end in a zero.
GLuint Compile(GLenum stage, const ShaderSource& source) {
  const GLuint id = glCreateShader(stage);
  std::vector<const GLchar*> texts{Preamble.data()};
  std::vector<GLint> lengths{static_cast<GLint>(Preamble.size())};
  for (const std::string_view part : source.Parts) {
    // Nobody would notice it on a desktop.
    if (part.find("\nflat ") != std::string_view::npos)
      throw std::logic_error("Older iPhones wait for the graphics card when a varying is flat");
    texts.push_back(part.data());
    lengths.push_back(static_cast<GLint>(part.size()));
  }
  glShaderSource(id, static_cast<GLsizei>(texts.size()), texts.data(), lengths.data());
  glCompileShader(id);
  return id;
}

}  // namespace

Shader::Shader(std::string name, const ShaderSource& vertexSource, const ShaderSource& fragmentSource)
    : _name(std::move(name)),
      _program(glCreateProgram()),
      _vertex(Compile(GL_VERTEX_SHADER, vertexSource)),
      _fragment(Compile(GL_FRAGMENT_SHADER, fragmentSource)) {
  glAttachShader(_program, _vertex);
  glAttachShader(_program, _fragment);
  glLinkProgram(_program);
}

// A stage that failed to compile makes the link fail too, so one question covers all three
// objects.
void Shader::CheckLinked() const {
  GLint isLinked = 0;
  glGetProgramiv(_program, GL_LINK_STATUS, &isLinked);
  if (isLinked) return;
  throw std::runtime_error(fmt::format("The shader {} does not compile: {}{}{}", _name,
                                       ReadLog(_vertex, glGetShaderiv, glGetShaderInfoLog),
                                       ReadLog(_fragment, glGetShaderiv, glGetShaderInfoLog),
                                       ReadLog(_program, glGetProgramiv, glGetProgramInfoLog)));
}

const Shader::Uniforms& Shader::GetUniforms() const {
  if (_uniforms) return *_uniforms;
  // Throws before the map exists, so a broken shader throws again at each later use.
  CheckLinked();
  _uniforms.emplace();
  GLint count = 0;
  glGetProgramiv(_program, GL_ACTIVE_UNIFORMS, &count);
  for (GLint i = 0; i < count; ++i) {
    // Room for 127 characters and the closing zero. An array is listed as `name[0]` and is found
    // only under that name.
    std::array<GLchar, 128> uniform{};
    GLint size = 0;
    GLenum type = 0;
    glGetActiveUniform(_program, static_cast<GLuint>(i), uniform.size(), nullptr, &size, &type,
                       uniform.data());
    _uniforms->emplace(uniform.data(), glGetUniformLocation(_program, uniform.data()));
  }
  return *_uniforms;
}

Shader::~Shader() {
  // A shader that is still attached is only marked here and goes away with the program.
  glDeleteShader(_vertex);
  glDeleteShader(_fragment);
  glDeleteProgram(_program);
}

void Shader::Use() const {
  // Comes first, so that a broken program throws and does not become current.
  GetUniforms();
  glUseProgram(_program);
}

int Shader::Location(std::string_view uniform) const {
  const Uniforms& uniforms = GetUniforms();
  const auto found = uniforms.find(uniform);
  return found != uniforms.end() ? found->second : -1;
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
  // glm keeps matrices column by column, as OpenGL reads them, so nothing is transposed.
  glUniformMatrix4fv(Location(uniform), 1, GL_FALSE, glm::value_ptr(value));
}

}  // namespace Engine
