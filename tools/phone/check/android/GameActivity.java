package game.varnholt;

class GameActivity {}
