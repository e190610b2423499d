#include "Engine/Storage/Gzip.h"

#include <zlib.h>

#include <stdexcept>

namespace Engine {
namespace {

constexpr int GzipFormat = 16 + MAX_WBITS;

z_stream StreamOver(std::string_view input) {
  z_stream stream{};
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
  stream.avail_in = static_cast<uInt>(input.size());
  return stream;
}

void SetOutput(z_stream& stream, std::string& output) {
  stream.next_out = reinterpret_cast<Bytef*>(output.data() + stream.total_out);
  stream.avail_out = static_cast<uInt>(output.size() - stream.total_out);
}

}  // namespace

std::string Gzip(std::string_view text) {
  z_stream stream = StreamOver(text);
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipFormat, 8, Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::runtime_error("the text cannot be compressed");
  std::string bytes(deflateBound(&stream, stream.avail_in), '\0');
  SetOutput(stream, bytes);
  deflate(&stream, Z_FINISH);
  bytes.resize(stream.total_out);
  deflateEnd(&stream);
  return bytes;
}

std::string Gunzip(std::string_view bytes, size_t limit) {
  z_stream stream = StreamOver(bytes);
  if (inflateInit2(&stream, GzipFormat) != Z_OK) throw std::runtime_error("the text cannot be unpacked");
  std::string text;
  int state = Z_OK;
  while (state == Z_OK && text.size() <= limit) {
    text.resize(std::min(text.size() * 2 + 4096, limit + 1));
    SetOutput(stream, text);
    state = inflate(&stream, Z_NO_FLUSH);
  }
  text.resize(stream.total_out);
  inflateEnd(&stream);
  if (text.size() > limit) throw std::runtime_error("the unpacked text is too long");
  if (state != Z_STREAM_END) throw std::runtime_error("the packed text is broken");
  return text;
}

}  // namespace Engine
