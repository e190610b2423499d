package android.app;

import android.content.Context;
import android.graphics.drawable.Icon;

/** For the compiler and the tests: phones have the real one. */
public class Notification {
  public static final int DEFAULT_ALL = -1;
  public static final int PRIORITY_HIGH = 1;

  public String channel;
  public CharSequence title;
  public CharSequence text;
  public int smallIcon;
  public PendingIntent contentIntent;

  public static class Builder {
    private final Notification notification = new Notification();

    public Builder(Context context) {}

    public Builder(Context context, String channel) {
      notification.channel = channel;
    }

    public Builder setContentTitle(CharSequence title) {
      notification.title = title;
      return this;
    }

    public Builder setContentText(CharSequence text) {
      notification.text = text;
      return this;
    }

    public Builder setSmallIcon(int icon) {
      notification.smallIcon = icon;
      return this;
    }

    public Builder setContentIntent(PendingIntent intent) {
      notification.contentIntent = intent;
      return this;
    }

    public Builder setLargeIcon(Icon icon) {
      return this;
    }

    public Builder setColor(int color) {
      return this;
    }

    public Builder setStyle(Style style) {
      return this;
    }

    public Builder setPriority(int priority) {
      return this;
    }

    public Builder setDefaults(int defaults) {
      return this;
    }

    public Builder setAutoCancel(boolean autoCancel) {
      return this;
    }

    public Notification build() {
      return notification;
    }
  }

  public abstract static class Style {}

  public static class BigTextStyle extends Style {
    public BigTextStyle bigText(CharSequence text) {
      return this;
    }
  }
}
