package game.varnholt;

import android.app.backup.BackupAgent;
import android.app.backup.BackupDataInput;
import android.app.backup.BackupDataOutput;
import android.app.backup.FullBackupDataOutput;
import android.os.ParcelFileDescriptor;

/**
 * What Android carries to the player's next phone: only the copy of the save. What WebView keeps for the page changes
 * while it is read, and would arrive in halves.
 */
public final class Backup extends BackupAgent {
  @Override
  public void onFullBackup(FullBackupDataOutput output) {
    // While this holds the lock, the file stays the same.
    synchronized (SaveCopy.class) {
      if (SaveCopy.file(getFilesDir()).exists()) fullBackupFile(SaveCopy.file(getFilesDir()), output);
    }
  }

  /** Android asks this of apps that give records in place of files. */
  @Override
  public void onBackup(ParcelFileDescriptor before, BackupDataOutput output, ParcelFileDescriptor now) {}

  @Override
  public void onRestore(BackupDataInput input, int version, ParcelFileDescriptor now) {}
}
