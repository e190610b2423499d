package android.content;

import java.util.TreeMap;
import java.util.Map;

public class SharedPreferences {
  private final Map<String, Object> values = new TreeMap<>();

  public Map<String, ?> getAll() {
    return new TreeMap<>(values);
  }

  public boolean contains(String key) {
    return values.containsKey(key);
  }

  public int getInt(String key, int otherwise) {
    return (int) values.getOrDefault(key, otherwise);
  }

  public Editor edit() {
    return new Editor();
  }

  public class Editor {
    private final Map<String, Object> changed = new TreeMap<>(values);

    public Editor putString(String key, String value) {
      changed.put(key, value);
      return this;
    }

    public Editor putInt(String key, int value) {
      changed.put(key, value);
      return this;
    }

    public Editor remove(String key) {
      changed.remove(key);
      return this;
    }

    public Editor clear() {
      changed.clear();
      return this;
    }

    public void apply() {
      values.clear();
      values.putAll(changed);
    }
  }
}
