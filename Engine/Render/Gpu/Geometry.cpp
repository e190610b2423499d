/*
 * Brings vertices and indices to the graphics card and draws them. A GpuBuffer owns the bytes; a
 * Geometry owns a vertex array, which remembers where each shader input is read from and which
 * index buffer belongs to it. Buffers are attached with SetVertices and SetIndices before drawing,
 * and Draw is DrawInstances with one instance. Uploads and draws are added to GpuWork::Total.
 */
#include "Engine/Render/Gpu/Geometry.h"

#include <GLES3/gl3.h>

#include "Engine/Render/Gpu/GpuWork.h"

namespace Engine {
namespace {

GLenum TargetOf(GpuBuffer::Use use) {
  return use == GpuBuffer::Use::Indices ? GL_ELEMENT_ARRAY_BUFFER : GL_ARRAY_BUFFER;
}

GLenum ModeOf(Primitive primitive) {
  switch (primitive) {
    case Primitive::TriangleStrip: return GL_TRIANGLE_STRIP;
    case Primitive::Lines: return GL_LINES;
    case Primitive::Triangles: break;
  }
  return GL_TRIANGLES;
}

GLenum ElementOf(VertexField::Type type) {
  switch (type) {
    case VertexField::Type::Share: return GL_UNSIGNED_BYTE;
    case VertexField::Type::SignedShare: return GL_BYTE;
    case VertexField::Type::Float: break;
  }
  return GL_FLOAT;
}

// In a strip each corner after the second adds a triangle: 6 corners make 4, but only 2 as
// separate triangles. A strip is expected to have at least two corners.
size_t CountTriangles(size_t corners, Primitive primitive) {
  switch (primitive) {
    case Primitive::TriangleStrip: return corners - 2;
    case Primitive::Lines: return 0;
    case Primitive::Triangles: break;
  }
  return corners / 3;
}

// OpenGL takes offsets into a bound buffer through parameters that are declared as pointers.
const void* AsOffset(size_t bytes) {
  return reinterpret_cast<const void*>(bytes);
}

}  // namespace

GpuBuffer::GpuBuffer(Use use) : _use(use) {
  glGenBuffers(1, &_id);
}
GpuBuffer::~GpuBuffer() {
  glDeleteBuffers(1, &_id);
}

void GpuBuffer::Write(const void* data, size_t size, bool isForOneFrame) {
  // The binding of an index buffer belongs to the bound geometry, which must not change here.
  glBindVertexArray(0);
  glBindBuffer(TargetOf(_use), _id);
  // The storage is replaced but the id stays, so geometries that refer to this buffer need not be
  // set up again.
  glBufferData(TargetOf(_use), static_cast<GLsizeiptr>(size), data,
               isForOneFrame ? GL_STREAM_DRAW : GL_STATIC_DRAW);
  GpuWork::Total().Uploaded += size;
}

Geometry::Geometry() {
  glGenVertexArrays(1, &_id);
}
Geometry::~Geometry() {
  glDeleteVertexArrays(1, &_id);
}

void Geometry::SetVertices(const GpuBuffer& buffer, const VertexLayout& layout, size_t start) {
  glBindVertexArray(_id);
  // glVertexAttribPointer records the buffer bound at this moment, so the binding must come first.
  glBindBuffer(GL_ARRAY_BUFFER, buffer.Id());
  for (const VertexField& field : layout.Fields) {
    const GLuint location = static_cast<GLuint>(field.Location);
    const GLboolean isNormalized = field.Element != VertexField::Type::Float;
    // With a start of 64, a field at offset 12 is read from byte 76 on. Types other than Float are
    // normalized.
    glVertexAttribPointer(location, field.Count, ElementOf(field.Element), isNormalized,
                          static_cast<GLsizei>(layout.Stride), AsOffset(start + field.Offset));
    // Left out when nothing has changed: in browsers each call is slow, and most callers only move to another
    // place in the buffer.
    std::optional<bool>& isPerInstance = _isPerInstance.at(location);
    // An empty entry equals neither true nor false, so a location is always enabled the first time
    // it is used.
    if (isPerInstance == layout.IsPerInstance) continue;
    isPerInstance = layout.IsPerInstance;
    glEnableVertexAttribArray(location);
    glVertexAttribDivisor(location, layout.IsPerInstance ? 1 : 0);
  }
}

void Geometry::SetIndices(const GpuBuffer& buffer) {
  glBindVertexArray(_id);
  // The vertex array stores this binding, so it must be bound before.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer.Id());
  _hasIndices = true;
}

void Geometry::Draw(size_t count, size_t first, Primitive primitive) const {
  DrawInstances(1, count, first, primitive);
}

void Geometry::DrawInstances(size_t instances, size_t count, size_t first, Primitive primitive) const {
  // Leaving before the counting keeps empty draws out of the totals, and a count of 0 away from
  // the subtraction for strips.
  if (instances == 0 || count == 0) return;
  ++GpuWork::Total().DrawCalls;
  GpuWork::Total().Triangles += instances * CountTriangles(count, primitive);
  glBindVertexArray(_id);
  const GLsizei vertexCount = static_cast<GLsizei>(count);
  const GLsizei instanceCount = static_cast<GLsizei>(instances);
  if (_hasIndices) {
    // `first` counts indices but OpenGL wants bytes: index 6 starts at byte 24. Without indices it
    // is passed on as a vertex number.
    glDrawElementsInstanced(ModeOf(primitive), vertexCount, GL_UNSIGNED_INT,
                            AsOffset(first * sizeof(uint32_t)), instanceCount);
  } else {
    glDrawArraysInstanced(ModeOf(primitive), static_cast<GLint>(first), vertexCount, instanceCount);
  }
}

}  // namespace Engine
