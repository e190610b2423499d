package game.varnholt;

import android.content.Intent;
import android.net.Uri;
import android.util.Log;
import android.webkit.RenderProcessGoneDetail;
import android.webkit.WebResourceRequest;
import android.webkit.WebResourceResponse;
import android.webkit.WebView;
import android.webkit.WebViewClient;
import java.io.ByteArrayInputStream;
import java.io.IOException;
import java.util.Collections;

/** Gives the page the app's own files and nothing else, so no other page ever gets the app's methods. */
final class PageClient extends WebViewClient {
  /** No host can ever have this name, and what comes from it by https may use whatever a browser has. */
  static final String ADDRESS = "https://varnholt.invalid/";

  private final GameActivity activity;

  PageClient(GameActivity activity) {
    this.activity = activity;
  }

  @Override
  public WebResourceResponse shouldInterceptRequest(WebView page, WebResourceRequest request) {
    Uri address = request.getUrl();
    // Such an address holds a picture or a font of the page itself.
    if ("data".equals(address.getScheme())) return null;
    if (address.toString().startsWith(ADDRESS)) {
      String name = address.getPath().equals("/") ? "index.html" : address.getPath().substring(1);
      try {
        return new WebResourceResponse(typeOf(name), null, activity.getAssets().open(name));
      } catch (IOException error) {
        Log.w("Varnholt", "The page asks for a file that the app lacks", error);
      }
    }
    return new WebResourceResponse("text/plain", null, 404, "Not Found", Collections.<String, String>emptyMap(),
                                   new ByteArrayInputStream(new byte[0]));
  }

  private static String typeOf(String name) {
    switch (name.substring(name.lastIndexOf('.') + 1)) {
      case "html": return "text/html";
      case "js": return "text/javascript";
      case "wasm": return "application/wasm";
      case "png": return "image/png";
      default: return "application/octet-stream";
    }
  }

  /** Links open outside the game. */
  @Override
  public boolean shouldOverrideUrlLoading(WebView page, String address) {
    if (address.startsWith(ADDRESS)) return false;
    try {
      activity.startActivity(
          new Intent(Intent.ACTION_VIEW, Uri.parse(address)).addFlags(Intent.FLAG_ACTIVITY_NEW_TASK));
    } catch (RuntimeException error) {
      Log.w("Varnholt", "No app opens " + address, error);
    }
    return true;
  }

  /** Android calls this since version 8. Before, the page has no process of its own. */
  public boolean onRenderProcessGone(WebView page, RenderProcessGoneDetail detail) {
    activity.onPageEnded();
    return true;
  }
}
