package game.varnholt;

class R {
  static class color {
    static final int sea = 1;
  }

  static class drawable {
    static final int small_icon = 1;
  }
}
