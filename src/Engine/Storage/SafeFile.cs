/*
 * Replaces a file by writing a complete new one beside it and then swapping the two, which keeps
 * the previous version as a backup. Read tries the file first and then that backup.
 */
namespace Korvu.Engine.Storage;

/// <summary>Writes files so that a crash cannot destroy their content.</summary>
public static class SafeFile
{
    public static void Write(string path, byte[] content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var temporaryPath = path + ".new";
        using (var stream = new FileStream(temporaryPath, FileMode.Create, FileAccess.Write))
        {
            stream.Write(content);
            // The content must be on the disk before the swap, or a crash could leave the final
            // name on an incomplete file.
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(path))
            File.Replace(temporaryPath, path, GetBackupPath(path));
        else
            File.Move(temporaryPath, path);
    }

    /// <summary>Reads the backup if <paramref name="parse"/> returns null or throws an exception.</summary>
    public static T? Read<T>(string path, Func<byte[], T?> parse) where T : class
    {
        foreach (var candidatePath in (ReadOnlySpan<string>)[path, GetBackupPath(path)])
        {
            // A missing file is normal, for example on the first start, and is skipped without a
            // warning.
            if (!File.Exists(candidatePath))
                continue;
            try
            {
                if (parse(File.ReadAllBytes(candidatePath)) is { } content)
                    return content;
                Log.Warning($"'{candidatePath}' is damaged.");
            }
            catch (Exception error)
            {
                Log.Warning($"'{candidatePath}' cannot be read: {error.Message}");
            }
        }
        return null;
    }

    static string GetBackupPath(string path) => path + ".old";
}
