package android.app;

import android.content.Context;
import android.content.Intent;
import java.util.Arrays;

/** Whoever asks again for the same code, action and receiver gets the first one, whatever else the intent holds. */
public class PendingIntent {
  public static final int FLAG_IMMUTABLE = 0x04000000;

  public final Intent intent;

  private PendingIntent(Intent intent) {
    this.intent = new Intent(intent);
  }

  public static PendingIntent getBroadcast(Context context, int code, Intent intent, int flags) {
    return get(context, "broadcast", code, intent, flags);
  }

  public static PendingIntent getActivity(Context context, int code, Intent intent, int flags) {
    return get(context, "activity", code, intent, flags);
  }

  private static PendingIntent get(Context context, String kind, int code, Intent intent, int flags) {
    if (flags != FLAG_IMMUTABLE) throw new IllegalArgumentException("Since Android 12 it has to be immutable");
    return context.pendingIntents.computeIfAbsent(
        Arrays.asList(kind, code, intent.getAction(), intent.receiver), key -> new PendingIntent(intent));
  }
}
