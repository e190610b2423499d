package game.varnholt;

import android.content.Context;
import android.content.pm.PackageInfo;
import android.os.Build;
import android.webkit.JavascriptInterface;
import android.webkit.WebView;

/** `window.app`: what the game asks of the phone. Its methods run on a thread of their own, while the page waits. */
public final class PageMethods {
  private final GameActivity activity;

  PageMethods(GameActivity activity) {
    this.activity = activity;
  }

  @JavascriptInterface
  public void createChannel(String id, String name, String description) {
    Notices.createChannel(activity, id, name, description);
  }

  @JavascriptInterface
  public void planNotice(String channel, String title, String text, long time, long interval, String data,
                         String smallIcon, String largeIcon) {
    Notices.plan(activity, channel, title, text, time, interval, data, smallIcon, largeIcon);
  }

  @JavascriptInterface
  public void cancelNotices() {
    Notices.cancelAll(activity);
  }

  @JavascriptInterface
  public String takeOpeningNotice() {
    return Notices.takeData(activity, activity.getIntent());
  }

  @JavascriptInterface
  public boolean areNoticesAllowed() {
    return Notices.areAllowed(activity);
  }

  @JavascriptInterface
  public void askForNotices() {
    activity.runOnUiThread(new Runnable() {
      @Override
      public void run() {
        activity.askForNotices();
      }
    });
  }

  @JavascriptInterface
  public boolean keepSave(String text) {
    return SaveCopy.keep(activity.getFilesDir(), text);
  }

  @JavascriptInterface
  public String keptSave() {
    return SaveCopy.read(activity.getFilesDir());
  }

  @JavascriptInterface
  public String browserName() {
    return nameBrowser(activity);
  }

  /** The app that shows pages on this phone. */
  static String nameBrowser(Context context) {
    try {
      PackageInfo browser = (PackageInfo) WebView.class.getMethod("getCurrentWebViewPackage").invoke(null);
      if (browser != null) return browser.applicationInfo.loadLabel(context.getPackageManager()).toString();
    } catch (ReflectiveOperationException error) {
      // Android 7 does not tell which app it is.
    }
    return Build.VERSION.SDK_INT < 29 ? "Chrome" : "Android System WebView";
  }
}
