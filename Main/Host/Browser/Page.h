#pragma once

// What Page.js does for the game. Texts are in UTF-8.
extern "C" {

struct PageState {
  // In pixels, as are the rims that a notch or the like covers.
  float Width, Height;
  float Left, Bottom, Right, Top;
  float IsSeen;
  // For how long the browser has refused to keep the save.
  float SecondsWithoutKeeping;
  // The browser has not given it at the start either, and keeps nothing before the next one.
  float IsSaveOutOfReach;
};

// False in a console, where tests run the game without a page.
bool HasPage();
void PageBegins();
void PageTells(PageState* state);
// The name and version of what the browser runs on.
void PageTellsSystem(char* name, int size);
// Whether the browser has all files of the save as they are now.
bool PageHasKeptFiles();
// Begins the program anew, once the save is kept.
void PageLoadsAgain();
// The next PageLoadsAgain goes past all caches.
void PageShallBeLatest();
// The game cannot go on: nothing more is saved, and the player reads why.
void PageFails(const char* message);

void PageKeepsScreenOn();
void PageVibrates(int milliseconds);
void PageCopies(const char* text);
void PageOpens(const char* link);
void PageSpeaks(const char* language);
void PageShowsKeyboard(const char* text);
void PageHidesKeyboard();
}
