package android.content.res;

public class Resources {
  public int getIdentifier(String name, String kind, String owner) {
    return name.equals("small_icon") ? 1 : 0;
  }
}
