#pragma once

#include <cstdlib>
#include <optional>
#include <string>

// What App.js does for the game: it passes everything on to the Android app that holds the page, if there is
// one. Texts are in UTF-8, times in ms since 1970.
extern "C" {

bool HasApp();

void AppCreatesChannel(const char* id, const char* name, const char* description);
// Without an interval the notice comes once.
void AppPlansNotice(const char* channel, const char* title, const char* text, double time, double interval,
                    const char* data, const char* smallIcon, const char* largeIcon);
void AppCancelsNotices();
// The data of the notice by which the player has come. Each is given once.
char* AppTakesOpeningNotice();
bool AppAllowsNotices();
void AppAsksForNotices();
// The phone hides the page while the player answers.
bool AppIsAsking();

// False if it cannot.
bool AppKeepsSave(const char* copy);
char* AppKeptSave();
// The browser does not give the save today, so only the app keeps what the player does.
bool AppKeepsSaveAlone();
}

namespace Varnholt {

// For the texts that App.js gives, or null.
inline std::optional<std::string> TakeText(char* text) {
  if (!text) return std::nullopt;
  const std::string taken = text;
  std::free(text);
  return taken;
}

}  // namespace Varnholt
