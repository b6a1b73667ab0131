namespace Korvu.Engine.Storage;

/// <summary>Files that a crash cannot leave half-written.</summary>
public static class SafeFile
{
    /// <summary>Writes beside the file and moves it into place; the version before stays as a copy.</summary>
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
            File.Replace(temporary, path, CopyOf(path));
        else
            File.Move(temporary, path);
    }

    /// <summary>
    /// Reads the first of the file and its copy that <paramref name="parse"/> accepts; null where neither is.
    /// </summary>
    public static T? Read<T>(string path, Func<byte[], T?> parse) where T : class
    {
        foreach (var candidate in (ReadOnlySpan<string>)[path, CopyOf(path)])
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

    static string CopyOf(string path) => path + ".old";
}
