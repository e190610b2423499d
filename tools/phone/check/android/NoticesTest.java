package game.varnholt;

import android.app.Notification;
import android.app.PendingIntent;
import android.content.Context;
import android.content.Intent;
import android.os.Build;
import java.util.ArrayList;
import java.util.Arrays;
import java.util.List;

/** What becomes of the notices that the game plans on a phone. */
public class NoticesTest {
  private static final long HOUR = 3_600_000;
  private static final long NOW = System.currentTimeMillis();

  private final Context phone = new Context();

  public static void main(String[] arguments) {
    new NoticesTest().eachComesWithItsChannelAndOpensTheGame();
    new NoticesTest().theGameHearsOnceByWhichItWasOpened();
    new NoticesTest().allCanBeCancelled();
    new NoticesTest().theyArePlannedAgainAfterThePhoneWasOff();
    new NoticesTest().olderPhonesHaveNoChannelsAndAskForNothing();
  }

  private void eachComesWithItsChannelAndOpensTheGame() {
    Notices.createChannel(phone, "news", "Varnholt", "News from the islands");
    plan("chest", NOW + HOUR, 0);
    plan("reward", NOW + HOUR, 0);
    expect(phone.notices.channels.keySet(), "[news]");
    expect(phone.alarms.alarms.values(), Arrays.asList(NOW + HOUR, NOW + HOUR));

    ring();
    expect(phone.alarms.alarms.size(), 0);
    List<String> shown = new ArrayList<>();
    for (Notification notice : phone.notices.shown.values()) {
      expect(notice.contentIntent.intent.receiver, GameActivity.class.getName());
      shown.add(notice.channel + ": " + notice.title + ", " + notice.text);
    }
    expect(shown, "[news: chest, Böö; \"chest\" = 100 %, news: reward, Böö; \"reward\" = 100 %]");
  }

  private void theGameHearsOnceByWhichItWasOpened() {
    plan("chest", NOW, 0);
    plan("reward", NOW, 0);
    ring();
    List<Intent> taps = new ArrayList<>();
    for (Notification notice : phone.notices.shown.values()) taps.add(notice.contentIntent.intent);
    expect(Notices.takeData(phone, taps.get(1)), "reward");
    expect(Notices.takeData(phone, taps.get(1)), null);
    expect(Notices.takeData(phone, new Intent("android.intent.action.MAIN")), null);
    // Another app can start the game as well.
    expect(Notices.takeData(phone, new Intent("android.intent.action.MAIN").putExtra("number", 1000).putExtra("data", "x")), null);
  }

  private void allCanBeCancelled() {
    plan("shown", NOW, 0);
    ring();
    plan("late", NOW, 0);
    plan("planned", NOW + HOUR, 0);
    List<PendingIntent> onTheirWay = new ArrayList<>(phone.alarms.alarms.keySet());
    Notices.cancelAll(phone);
    expect(phone.alarms.alarms.size(), 0);
    for (PendingIntent alarm : onTheirWay) new Notices().onReceive(phone, alarm.intent);
    expect(phone.notices.shown.size(), 0);
    switchOffAndOn();
    expect(phone.alarms.alarms.size(), 0);
  }

  private void theyArePlannedAgainAfterThePhoneWasOff() {
    plan("missed", NOW - HOUR, 0);
    plan("due", NOW + HOUR, 0);
    plan("daily", NOW - 49 * HOUR, 24 * HOUR);
    switchOffAndOn();
    expect(phone.alarms.alarms.values(), Arrays.asList(NOW + HOUR, NOW + 23 * HOUR));
    switchOffAndOn();
    expect(phone.alarms.alarms.size(), 2);
    ring();
    expect(phone.notices.shown.size(), 2);
    expect(phone.alarms.alarms.size(), 1);
  }

  private void olderPhonesHaveNoChannelsAndAskForNothing() {
    phone.notices.areEnabled = false;
    expect(Notices.areAllowed(phone), false);
    Build.VERSION.SDK_INT = 25;
    expect(Notices.areAllowed(phone), true);
    Notices.createChannel(phone, "news", "Varnholt", "News from the islands");
    plan("chest", NOW, 0);
    ring();
    expect(phone.notices.channels.size(), 0);
    expect(phone.notices.shown.size(), 1);
  }

  private void plan(String name, long time, long interval) {
    Notices.plan(phone, "news", name, "Böö; \"" + name + "\" = 100 %", time, interval, name, "small_icon", "big_icon");
  }

  /** The time of all planned notices has come. */
  private void ring() {
    List<PendingIntent> alarms = new ArrayList<>(phone.alarms.alarms.keySet());
    phone.alarms.alarms.clear();
    for (PendingIntent alarm : alarms) new Notices().onReceive(phone, alarm.intent);
  }

  private void switchOffAndOn() {
    phone.alarms.alarms.clear();
    new Notices().onReceive(phone, new Intent("android.intent.action.BOOT_COMPLETED"));
  }

  private static void expect(Object actual, Object expected) {
    if (!String.valueOf(actual).equals(String.valueOf(expected)))
      throw new AssertionError("This is " + actual + ", not " + expected);
  }
}
