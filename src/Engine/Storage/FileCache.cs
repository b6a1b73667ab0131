namespace Korvu.Engine.Storage;

/// <summary>Keeps the results of slow calculations in files.</summary>
public sealed class FileCache
{
    /// <summary>The last byte of a complete file. A power failure can leave an incomplete file.</summary>
    const byte EndMarker = 0xE5;

    const int MaxVersionFolderCount = 6;

    static readonly TimeSpan MaxUnusedTime = TimeSpan.FromDays(30);

    readonly string folder;

    /// <param name="version">The build of the game that makes the files.</param>
    public FileCache(string parentFolder, string version)
    {
        folder = Path.Combine(parentFolder, version);
        try
        {
            Directory.CreateDirectory(folder);
            Directory.SetLastWriteTimeUtc(folder, DateTime.UtcNow);
            var versionFolders = new DirectoryInfo(parentFolder).EnumerateDirectories()
                .OrderByDescending(static versionFolder => versionFolder.LastWriteTimeUtc).ToList();
            foreach (var oldFolder in versionFolders.Where((versionFolder, index) => index >= MaxVersionFolderCount
                || DateTime.UtcNow - versionFolder.LastWriteTimeUtc > MaxUnusedTime))
                oldFolder.Delete(recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{folder}' cannot be used, so its files are made anew each time: {error.Message}");
        }
    }

    public T GetOrCreate<T>(string name, Func<Stream, T> read, Func<T> create, Action<Stream, T> write)
    {
        var path = Path.Combine(folder, name);
        try
        {
            if (File.Exists(path))
                return Read(path, read);
        }
        catch (Exception error)
        {
            Log.Warning($"'{path}' cannot be read and is made anew: {error.Message}");
        }

        var result = create();
        try
        {
            // The file gets its name only when it is complete, because another running game may read it at any time.
            var temporaryPath = $"{path}.{Guid.NewGuid():N}";
            using (var stream = File.Create(temporaryPath))
            {
                write(stream, result);
                stream.WriteByte(EndMarker);
            }
            File.Move(temporaryPath, path, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{path}' cannot be kept: {error.Message}");
        }
        return result;
    }

    static T Read<T>(string path, Func<Stream, T> read)
    {
        using var stream = File.OpenRead(path);
        stream.Seek(-1, SeekOrigin.End);
        if (stream.ReadByte() != EndMarker)
            throw new InvalidDataException("its end is missing");
        stream.Position = 0;
        return read(stream);
    }
}
