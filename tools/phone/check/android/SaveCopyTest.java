package game.varnholt;

import java.io.File;
import java.nio.file.Files;
import java.util.stream.IntStream;

public class SaveCopyTest {
  public static void main(String[] arguments) throws Exception {
    File folder = Files.createTempDirectory(new File(arguments[0]).toPath(), "save").toFile();
    expect(SaveCopy.read(folder) == null);

    String[] texts = {"a".repeat(1_000_000), "ü".repeat(300_000)};
    // The page may leave while the one before it still writes.
    IntStream.range(0, 40).parallel().forEach(i -> {
      expect(SaveCopy.keep(folder, texts[i % 2]));
      String kept = SaveCopy.read(folder);
      expect(kept.equals(texts[0]) || kept.equals(texts[1]));
    });

    expect(SaveCopy.keep(folder, "last"));
    // A folder in its way stands for a full phone.
    new File(folder, "save.new/full").mkdirs();
    expect(!SaveCopy.keep(folder, "lost"));
    expect(SaveCopy.read(folder).equals("last"));
  }

  private static void expect(boolean isTrue) {
    if (!isTrue) throw new AssertionError();
  }
}
