package game.varnholt;

import android.app.Activity;
import android.window.OnBackInvokedCallback;
import android.window.OnBackInvokedDispatcher;

/** Since version 16, Android tells this of the back button in place of onBackPressed. */
final class BackGesture implements OnBackInvokedCallback {
  private final Activity activity;

  private BackGesture(Activity activity) {
    this.activity = activity;
  }

  static void listen(Activity activity) {
    try {
      ((OnBackInvokedDispatcher) Activity.class.getMethod("getOnBackInvokedDispatcher").invoke(activity))
          .registerOnBackInvokedCallback(OnBackInvokedDispatcher.PRIORITY_DEFAULT, new BackGesture(activity));
    } catch (ReflectiveOperationException error) {
      throw new IllegalStateException(error);
    }
  }

  @Override
  public void onBackInvoked() {
    activity.onBackPressed();
  }
}
