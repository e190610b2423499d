package android.app;

import java.util.Map;
import java.util.TreeMap;

/** For the compiler and the tests: phones have the real one. */
public class NotificationManager {
  public static final int IMPORTANCE_HIGH = 4;

  public final Map<String, NotificationChannel> channels = new TreeMap<>();
  public final Map<Integer, Notification> shown = new TreeMap<>();
  public boolean areEnabled = true;

  public void createNotificationChannel(NotificationChannel channel) {
    channels.put(channel.id, channel);
  }

  public boolean areNotificationsEnabled() {
    return areEnabled;
  }

  public void notify(int id, Notification notification) {
    shown.put(id, notification);
  }

  public void cancelAll() {
    shown.clear();
  }
}
