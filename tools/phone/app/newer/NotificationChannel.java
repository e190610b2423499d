package android.app;

/** For the compiler and the tests: phones have the real one. */
public final class NotificationChannel {
  public final String id;
  public final int importance;

  public NotificationChannel(String id, CharSequence name, int importance) {
    this.id = id;
    this.importance = importance;
  }

  public void setDescription(String description) {}
}
