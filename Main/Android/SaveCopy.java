package game.varnholt;

import java.io.DataInputStream;
import java.io.File;
import java.io.FileInputStream;
import java.io.FileOutputStream;
import java.io.IOException;
import java.nio.charset.StandardCharsets;

/** A copy of the save in one file, apart from what WebView keeps for the page. */
final class SaveCopy {
  private SaveCopy() {}

  /** Gives whether the text is kept. If not, the one before still is. */
  static synchronized boolean keep(File folder, String text) {
    File fresh = new File(folder, "save.new");
    try (FileOutputStream stream = new FileOutputStream(fresh)) {
      stream.write(text.getBytes(StandardCharsets.UTF_8));
      stream.getFD().sync();
    } catch (IOException error) {
      // On a full phone, the part that was written takes room.
      fresh.delete();
      return false;
    }
    return fresh.renameTo(file(folder));
  }

  /** Null if there is no copy. */
  static String read(File folder) {
    try (DataInputStream stream = new DataInputStream(new FileInputStream(file(folder)))) {
      byte[] text = new byte[stream.available()];
      stream.readFully(text);
      return new String(text, StandardCharsets.UTF_8);
    } catch (IOException error) {
      return null;
    }
  }

  static File file(File folder) {
    return new File(folder, "save");
  }
}
