package android.content;

import java.net.URLDecoder;
import java.net.URLEncoder;
import java.nio.charset.StandardCharsets;
import java.util.Map;
import java.util.TreeMap;

public class Intent {
  public static final int URI_INTENT_SCHEME = 1;

  public String receiver;
  private String action;
  private final Map<String, Object> extras = new TreeMap<>();

  public Intent(String action) {
    this.action = action;
  }

  public Intent(Context context, Class<?> receiver) {
    this.receiver = receiver.getName();
  }

  public Intent(Intent other) {
    receiver = other.receiver;
    action = other.action;
    extras.putAll(other.extras);
  }

  public String getAction() {
    return action;
  }

  public Intent setAction(String action) {
    this.action = action;
    return this;
  }

  public Intent putExtra(String name, String value) {
    extras.put(name, value);
    return this;
  }

  public Intent putExtra(String name, int value) {
    extras.put(name, value);
    return this;
  }

  public Intent putExtra(String name, long value) {
    extras.put(name, value);
    return this;
  }

  public String getStringExtra(String name) {
    return (String) extras.get(name);
  }

  public int getIntExtra(String name, int otherwise) {
    return (int) extras.getOrDefault(name, otherwise);
  }

  public long getLongExtra(String name, long otherwise) {
    return (long) extras.getOrDefault(name, otherwise);
  }

  public String toUri(int flags) {
    StringBuilder uri = new StringBuilder("intent:#Intent;");
    if (action != null) uri.append("action=").append(action).append(';');
    uri.append("component=").append(receiver).append(';');
    extras.forEach((name, value) -> uri.append(value.getClass().getSimpleName().charAt(0)).append('.').append(name)
        .append('=').append(URLEncoder.encode(value.toString(), StandardCharsets.UTF_8)).append(';'));
    return uri.append("end").toString();
  }

  public static Intent parseUri(String uri, int flags) throws java.net.URISyntaxException {
    Intent intent = new Intent("android.intent.action.VIEW");
    for (String part : uri.substring("intent:#Intent;".length(), uri.length() - ";end".length()).split(";")) {
      String name = part.substring(0, part.indexOf('='));
      String value = URLDecoder.decode(part.substring(name.length() + 1), StandardCharsets.UTF_8);
      switch (name.substring(0, 2)) {
        case "S.": intent.putExtra(name.substring(2), value); break;
        case "I.": intent.putExtra(name.substring(2), Integer.parseInt(value)); break;
        case "L.": intent.putExtra(name.substring(2), Long.parseLong(value)); break;
        case "ac": intent.action = value; break;
        default: intent.receiver = value;
      }
    }
    return intent;
  }
}
