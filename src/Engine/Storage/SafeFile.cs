namespace Korvu.Engine.Storage;

/// <summary>Writes files so that a crash cannot destroy their content.</summary>
public static class SafeFile
{
    /// <summary>Writes a new file and then replaces the old one, which is kept as a backup.</summary>
    public static void Write(string path, byte[] content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var temporary = path + ".new";
        using (var stream = new FileStream(temporary, FileMode.Create, FileAccess.Write))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(path))
            File.Replace(temporary, path, BackupOf(path));
        else
            File.Move(temporary, path);
    }

    /// <summary>
    /// Reads the file, or its backup if <paramref name="parse"/> rejects the file. Returns null if neither is valid.
    /// </summary>
    public static T? Read<T>(string path, Func<byte[], T?> parse) where T : class
    {
        foreach (var candidate in (ReadOnlySpan<string>)[path, BackupOf(path)])
        {
            if (!File.Exists(candidate))
                continue;
            try
            {
                if (parse(File.ReadAllBytes(candidate)) is { } content)
                    return content;
                Log.Warning($"'{candidate}' is damaged.");
            }
            catch (Exception error)
            {
                Log.Warning($"'{candidate}' cannot be read: {error.Message}");
            }
        }
        return null;
    }

    static string BackupOf(string path) => path + ".old";
}
