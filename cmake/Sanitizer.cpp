// Part of every program of the sanitizer build. Libraries stay loaded until the end: what they still hold is
// then no leak, and a report can name them.
extern "C" int dlclose(void*) {
  return 0;
}
