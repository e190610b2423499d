package game.varnholt;

import android.app.Activity;
import android.app.AlertDialog;
import android.content.DialogInterface;
import android.content.Intent;
import android.graphics.Rect;
import android.media.AudioManager;
import android.os.Build;
import android.os.Bundle;
import android.os.SystemClock;
import android.util.Log;
import android.view.Display;
import android.view.View;
import android.view.ViewGroup;
import android.view.WindowManager;
import android.webkit.ValueCallback;
import android.webkit.WebSettings;
import android.webkit.WebView;
import java.util.Collections;
import java.util.List;

/** The window with the game's page. */
public final class GameActivity extends Activity {
  private static final int MINUTE_MS = 60_000;
  /** A page that loads or hangs may answer late or never. */
  private static final int PATIENCE_MS = 1_000;

  /** Null until the window is seen, and after the page's process has ended. */
  private WebView page;
  private boolean isSeen;
  private long seenSince;
  private long lastPageEnd = -MINUTE_MS;
  /** Tells why the game cannot go on. The app ends with it. */
  private AlertDialog message;
  private boolean couldExplainNotices;

  @Override
  protected void onCreate(Bundle state) {
    super.onCreate(state);
    getWindow().addFlags(WindowManager.LayoutParams.FLAG_KEEP_SCREEN_ON);
    setVolumeControlStream(AudioManager.STREAM_MUSIC);
    if (Build.VERSION.SDK_INT >= 36) BackGesture.listen(this);
    if (Build.VERSION.SDK_INT >= 29) keepSides();
    preferRefreshRate();
  }

  /**
   * Since version 10, a swipe from the screen's side shows the phone's bars, and the next one leaves the game. Thumbs
   * that steer do both. Once a swipe from the top or the bottom has shown the bars, the sides go back all the same.
   */
  private void keepSides() {
    try {
      View.class.getMethod("setSystemGestureExclusionRects", List.class)
          .invoke(getWindow().getDecorView(), Collections.singletonList(new Rect(0, 0, 10_000, 10_000)));
    } catch (ReflectiveOperationException error) {
      throw new IllegalStateException(error);
    }
  }

  /** The game draws 60 pictures a second. A screen that shows 90 would show every other one for twice as long. */
  @SuppressWarnings("deprecation")  // Only Android 6 called the field that.
  private void preferRefreshRate() {
    WindowManager.LayoutParams window = getWindow().getAttributes();
    for (Display.Mode mode : getWindowManager().getDefaultDisplay().getSupportedModes()) {
      // Some phones have 60.000004, and older ones take only exactly that.
      if (Math.round(mode.getRefreshRate()) == 60) window.preferredRefreshRate = mode.getRefreshRate();
    }
    getWindow().setAttributes(window);
  }

  /** A notice was tapped, or the game's icon. */
  @Override
  protected void onNewIntent(Intent intent) {
    super.onNewIntent(intent);
    setIntent(intent);
  }

  @Override
  protected void onResume() {
    super.onResume();
    isSeen = true;
    seenSince = SystemClock.elapsedRealtime();
    if (page == null && message == null) openPage();
    wakeOrRest();
  }

  @Override
  protected void onPause() {
    isSeen = false;
    wakeOrRest();
    super.onPause();
  }

  @Override
  protected void onStop() {
    if (message != null) message.dismiss();
    super.onStop();
  }

  @Override
  protected void onDestroy() {
    closePage();
    super.onDestroy();
  }

  @Override
  public void onWindowFocusChanged(boolean hasFocus) {
    super.onWindowFocusChanged(hasFocus);
    if (hasFocus) hideBars();
    wakeOrRest();
  }

  /**
   * The game also rests behind the list of recent apps. Some phones pause an app there only when a swipe closes it, and
   * then it is too late to plan notices. Others give the focus to a window that is not in front.
   */
  private void wakeOrRest() {
    if (page == null) return;
    if (isSeen && hasWindowFocus()) {
      page.onResume();
    } else {
      page.onPause();
    }
  }

  /** Android shows the bars again with each dialog. A swipe from the edge brings them only for a moment. */
  private void hideBars() {
    getWindow().getDecorView().setSystemUiVisibility(
        View.SYSTEM_UI_FLAG_FULLSCREEN | View.SYSTEM_UI_FLAG_HIDE_NAVIGATION | View.SYSTEM_UI_FLAG_IMMERSIVE_STICKY
        | View.SYSTEM_UI_FLAG_LAYOUT_FULLSCREEN | View.SYSTEM_UI_FLAG_LAYOUT_HIDE_NAVIGATION);
  }

  @Override
  public void onBackPressed() {
    Leaving leaving = new Leaving();
    if (page == null) {
      leaving.run();
      return;
    }
    page.postDelayed(leaving, PATIENCE_MS);
    page.evaluateJavascript("goBack()", leaving);
  }

  /** Does once what the home button does, unless the page had something to close. */
  private final class Leaving implements Runnable, ValueCallback<String> {
    private boolean isSettled;

    @Override
    public void onReceiveValue(String answer) {
      if ("true".equals(answer)) isSettled = true;
      run();
    }

    @Override
    public void run() {
      if (!isSettled) moveTaskToBack(true);
      isSettled = true;
    }
  }

  /** The player's answer comes to the page. */
  void askForNotices() {
    couldExplainNotices = shouldShowRequestPermissionRationale(Notices.PERMISSION);
    requestPermissions(new String[] {Notices.PERMISSION}, 0);
  }

  @Override
  public void onRequestPermissionsResult(int request, String[] permissions, int[] answers) {
    if (page == null) return;
    page.evaluateJavascript(
        "hearNoticesAnswer(" + Notices.areAllowed(this) + ", " + couldExplainNotices + ", "
        + shouldShowRequestPermissionRationale(Notices.PERMISSION) + ")", null);
  }

  /** Android has ended the page's process, mostly to give its memory to another app. */
  void onPageEnded() {
    closePage();
    if (!isSeen) return;
    long now = SystemClock.elapsedRealtime();
    // Newer phones tell only at the player's return what they have ended while he was away.
    boolean isCrash = now - seenSince > PATIENCE_MS;
    if (isCrash && now - lastPageEnd < MINUTE_MS) {
      tell(getString(R.string.crashed));
    } else {
      openPage();
      wakeOrRest();
    }
    if (isCrash) lastPageEnd = now;
  }

  private void openPage() {
    try {
      page = new WebView(this);
    } catch (RuntimeException | LinkageError error) {
      Log.w("Varnholt", "There is nothing that shows pages", error);
      // The app's process from before has not ended yet, and still has the page's store.
      boolean isInUse = String.valueOf(error.getMessage()).contains("more than one process");
      tell(isInUse ? getString(R.string.crashed) :
                     getString(R.string.old_browser_app).replace("{0}", PageMethods.nameBrowser(this)));
      return;
    }
    page.setBackgroundColor(getColor(R.color.sea));
    WebSettings settings = page.getSettings();
    settings.setJavaScriptEnabled(true);
    settings.setDomStorageEnabled(true);
    settings.setMediaPlaybackRequiresUserGesture(false);
    settings.setTextZoom(100);
    page.setWebViewClient(new PageClient(this));
    page.addJavascriptInterface(new PageMethods(this), "app");
    setContentView(page);
    page.loadUrl(PageClient.ADDRESS);
  }

  private void closePage() {
    if (page == null) return;
    ((ViewGroup) page.getParent()).removeView(page);
    page.destroy();
    page = null;
  }

  private void tell(String text) {
    message = new AlertDialog.Builder(this).setTitle(R.string.error).setMessage(text)
        .setPositiveButton(R.string.ok, null)
        .setOnDismissListener(new DialogInterface.OnDismissListener() {
          @Override
          public void onDismiss(DialogInterface dialog) {
            finishAndRemoveTask();
          }
        })
        .show();
  }
}
