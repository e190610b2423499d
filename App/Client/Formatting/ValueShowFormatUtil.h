#pragma once

#include <string>

namespace Varnholt::Client {

// Amounts, short enough for a counter: "999", "1.9 K", "34.0 M". They are cut off, not rounded, so that
// nobody seems to have what is not there.
struct ValueShowFormatUtil {
  static std::string FormatValue(int value);
  // "1.9K", with these letters in every language.
  static std::string FormatValueWithoutSpaces(int value);
  // "7/12", "15.8K/20K": whole numbers as long as they are short enough to stand beside a bar.
  static std::string FormatProgress(int progress, int goal);
  // "999", "12K": for a badge.
  static std::string FormatCount(int count);
};

}  // namespace Varnholt::Client
