package android.app;

import java.util.LinkedHashMap;
import java.util.Map;

public class AlarmManager {
  public static final int RTC_WAKEUP = 0;

  public final Map<PendingIntent, Long> alarms = new LinkedHashMap<>();

  public void setAndAllowWhileIdle(int type, long time, PendingIntent intent) {
    alarms.put(intent, time);
  }

  public void cancel(PendingIntent intent) {
    alarms.remove(intent);
  }
}
