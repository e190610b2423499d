package game.varnholt;

import android.app.AlarmManager;
import android.app.Notification;
import android.app.NotificationChannel;
import android.app.NotificationManager;
import android.app.PendingIntent;
import android.content.BroadcastReceiver;
import android.content.Context;
import android.content.Intent;
import android.content.SharedPreferences;
import android.graphics.drawable.Icon;
import android.os.Build;
import java.net.URISyntaxException;

/**
 * Shows notices at their time, also when Android has ended the game. Each is an Intent to this receiver that holds
 * whatever is shown.
 *
 * 1. Each notice has a number that no other one ever had. Android takes two alarms for one if they differ only in what
 * they hold.
 * 2. Only what is still planned is shown, so an alarm that comes just when the player returns shows nothing.
 */
public final class Notices extends BroadcastReceiver {
  static final String PERMISSION = "android.permission.POST_NOTIFICATIONS";

  private static final String SHOW = "show";

  static void createChannel(Context context, String id, String name, String description) {
    if (Build.VERSION.SDK_INT < 26) return;
    NotificationChannel channel = new NotificationChannel(id, name, NotificationManager.IMPORTANCE_HIGH);
    channel.setDescription(description);
    manager(context).createNotificationChannel(channel);
  }

  /** Before Android 13 there is nothing to ask for. */
  static boolean areAllowed(Context context) {
    return Build.VERSION.SDK_INT < 33 || manager(context).areNotificationsEnabled();
  }

  /** The time is in ms since 1970. An interval of 0 is none. */
  static void plan(Context context, String channel, String title, String text, long time, long interval, String data,
                   String smallIcon, String largeIcon) {
    plan(context, new Intent(context, Notices.class).setAction(SHOW)
        .putExtra("channel", channel).putExtra("title", title).putExtra("text", text)
        .putExtra("time", time).putExtra("interval", interval).putExtra("data", data)
        .putExtra("smallIcon", smallIcon).putExtra("largeIcon", largeIcon));
  }

  /** Notices on show go as well. */
  static synchronized void cancelAll(Context context) {
    for (Object text : planned(context).getAll().values()) alarms(context).cancel(alarm(context, read(text)));
    planned(context).edit().clear().apply();
    manager(context).cancelAll();
  }

  /**
   * The data of the notice whose tap has sent the intent, or null. They come once, though Android sends the intent
   * again whenever it makes the game's window anew.
   */
  static synchronized String takeData(Context context, Intent intent) {
    int number = number(intent);
    SharedPreferences numbers = numbers(context);
    if (number <= numbers.getInt("opened", 0) || number > numbers.getInt("last", 0)) return null;
    numbers.edit().putInt("opened", number).apply();
    return intent.getStringExtra("data");
  }

  @Override
  public void onReceive(Context context, Intent intent) {
    if (SHOW.equals(intent.getAction())) {
      show(context, intent);
    } else {
      planAgain(context);
    }
  }

  private static synchronized void plan(Context context, Intent notice) {
    int number = numbers(context).getInt("last", 0) + 1;
    numbers(context).edit().putInt("last", number).apply();
    notice.putExtra("number", number);
    planned(context).edit().putString(String.valueOf(number), notice.toUri(Intent.URI_INTENT_SCHEME)).apply();
    setAlarm(context, notice);
  }

  private static void setAlarm(Context context, Intent notice) {
    alarms(context).setAndAllowWhileIdle(AlarmManager.RTC_WAKEUP, time(notice), alarm(context, notice));
  }

  private static synchronized void show(Context context, Intent notice) {
    if (!planned(context).contains(String.valueOf(number(notice)))) return;
    finish(context, notice);
    manager(context).notify(number(notice), draw(context, notice));
  }

  /** Android forgets all alarms when the phone is switched off. What was missed meanwhile is left out. */
  private static synchronized void planAgain(Context context) {
    for (Object text : planned(context).getAll().values()) {
      Intent notice = read(text);
      if (time(notice) > System.currentTimeMillis()) {
        setAlarm(context, notice);
      } else {
        finish(context, notice);
      }
    }
  }

  /** For a notice whose time has come. One with an interval is planned for the next time. */
  private static void finish(Context context, Intent notice) {
    planned(context).edit().remove(String.valueOf(number(notice))).apply();
    long interval = notice.getLongExtra("interval", 0);
    if (interval <= 0) return;
    long missed = (System.currentTimeMillis() - time(notice)) / interval;
    plan(context, new Intent(notice).putExtra("time", time(notice) + (missed + 1) * interval));
  }

  private static Notification draw(Context context, Intent notice) {
    String channel = notice.getStringExtra("channel");
    String text = notice.getStringExtra("text");
    Notification.Builder builder =
        Build.VERSION.SDK_INT >= 26 ? new Notification.Builder(context, channel) : new Notification.Builder(context);
    int smallIcon = findPicture(context, notice.getStringExtra("smallIcon"));
    int largeIcon = findPicture(context, notice.getStringExtra("largeIcon"));
    if (largeIcon != 0) builder.setLargeIcon(Icon.createWithResource(context, largeIcon));
    return builder.setSmallIcon(smallIcon != 0 ? smallIcon : R.drawable.small_icon)
        .setColor(context.getColor(R.color.sea))
        .setContentTitle(notice.getStringExtra("title"))
        .setContentText(text)
        .setStyle(new Notification.BigTextStyle().bigText(text))
        // For Androids from before there were channels.
        .setPriority(Notification.PRIORITY_HIGH)
        .setDefaults(Notification.DEFAULT_ALL)
        .setAutoCancel(true)
        .setContentIntent(PendingIntent.getActivity(
            context, number(notice),
            new Intent(context, GameActivity.class)
                .putExtra("number", number(notice))
                .putExtra("data", notice.getStringExtra("data")),
            PendingIntent.FLAG_IMMUTABLE))
        .build();
  }

  private static int findPicture(Context context, String name) {
    return context.getResources().getIdentifier(name, "drawable", context.getPackageName());
  }

  private static Intent read(Object text) {
    try {
      return Intent.parseUri((String) text, Intent.URI_INTENT_SCHEME);
    } catch (URISyntaxException error) {
      throw new IllegalStateException(error);
    }
  }

  private static int number(Intent notice) {
    return notice.getIntExtra("number", 0);
  }

  private static long time(Intent notice) {
    return notice.getLongExtra("time", 0);
  }

  private static PendingIntent alarm(Context context, Intent notice) {
    return PendingIntent.getBroadcast(context, number(notice), notice, PendingIntent.FLAG_IMMUTABLE);
  }

  /** The text of each planned notice, under its number. */
  private static SharedPreferences planned(Context context) {
    return context.getSharedPreferences("PlannedNotices", Context.MODE_PRIVATE);
  }

  private static SharedPreferences numbers(Context context) {
    return context.getSharedPreferences("NoticeNumbers", Context.MODE_PRIVATE);
  }

  private static AlarmManager alarms(Context context) {
    return context.getSystemService(AlarmManager.class);
  }

  private static NotificationManager manager(Context context) {
    return context.getSystemService(NotificationManager.class);
  }
}
