package android.content;

import android.app.AlarmManager;
import android.app.NotificationManager;
import android.app.PendingIntent;
import android.content.res.Resources;
import java.util.HashMap;
import java.util.List;
import java.util.Map;

/** A whole phone. */
public class Context {
  public static final int MODE_PRIVATE = 0;

  public final AlarmManager alarms = new AlarmManager();
  public final NotificationManager notices = new NotificationManager();
  public final Map<List<?>, PendingIntent> pendingIntents = new HashMap<>();
  private final Map<String, SharedPreferences> preferences = new HashMap<>();

  public <Service> Service getSystemService(Class<Service> kind) {
    return kind.cast(kind == AlarmManager.class ? alarms : notices);
  }

  public SharedPreferences getSharedPreferences(String name, int mode) {
    return preferences.computeIfAbsent(name, key -> new SharedPreferences());
  }

  public Resources getResources() {
    return new Resources();
  }

  public String getPackageName() {
    return "game.varnholt";
  }

  public int getColor(int id) {
    return id;
  }
}
