package game.varnholt;

import android.app.backup.BackupAgent;
import android.app.backup.BackupDataInput;
import android.app.backup.BackupDataOutput;
import android.app.backup.FullBackupDataOutput;
import android.content.Context;
import android.os.ParcelFileDescriptor;
import android.util.Log;
import java.io.DataInputStream;
import java.io.File;
import java.io.FileInputStream;
import java.io.FileOutputStream;
import java.io.IOException;
import java.nio.charset.StandardCharsets;

/**
 * The one file that holds a copy of the save, and Android's backup of this app, which gets nothing else: what the page
 * keeps itself changes while it is copied.
 */
public final class SaveCopy extends BackupAgent {
  /** Gives whether the text is kept. If not, the one before still is. */
  static synchronized boolean keep(Context context, String text) {
    File fresh = new File(context.getFilesDir(), "save.new");
    try (FileOutputStream stream = new FileOutputStream(fresh)) {
      stream.write(text.getBytes(StandardCharsets.UTF_8));
      stream.getFD().sync();
    } catch (IOException error) {
      Log.w("Varnholt", "The copy of the save cannot be written", error);
      return false;
    }
    return fresh.renameTo(file(context));
  }

  /** Null if there is none. */
  static String read(Context context) {
    try (DataInputStream stream = new DataInputStream(new FileInputStream(file(context)))) {
      byte[] text = new byte[stream.available()];
      stream.readFully(text);
      return new String(text, StandardCharsets.UTF_8);
    } catch (IOException error) {
      return null;
    }
  }

  private static File file(Context context) {
    return new File(context.getFilesDir(), "save");
  }

  @Override
  public void onFullBackup(FullBackupDataOutput output) {
    synchronized (SaveCopy.class) {
      if (file(this).exists()) fullBackupFile(file(this), output);
    }
  }

  /** Backups of single records, which this app has none of. */
  @Override
  public void onBackup(ParcelFileDescriptor before, BackupDataOutput output, ParcelFileDescriptor now) {}

  @Override
  public void onRestore(BackupDataInput input, int version, ParcelFileDescriptor now) {}
}
