namespace Korvu.Engine.Storage;

/// <summary>
/// Stores pictures, meshes and other results of slow calculations in files. Several running games can use the same
/// files.
/// </summary>
public sealed class FileCache
{
    /// <summary>The last byte of every file. After a power failure, an incomplete file lacks this byte.</summary>
    const byte EndMarker = 0xE5;

    /// <summary>Developers create a new version with each build, so only the latest versions are kept.</summary>
    const int MaxVersions = 6;

    static readonly TimeSpan MaxUnusedTime = TimeSpan.FromDays(30);

    readonly string folder;

    /// <summary>Opens the cache for one version of the code. Files of other versions are not used.</summary>
    public FileCache(string parentFolder, string version)
    {
        folder = Path.Combine(parentFolder, version);
        try
        {
            Directory.CreateDirectory(folder);
            Directory.SetLastWriteTimeUtc(folder, DateTime.UtcNow);
            var versions = new DirectoryInfo(parentFolder).EnumerateDirectories()
                .OrderByDescending(static directory => directory.LastWriteTimeUtc).ToList();
            foreach (var oldVersion in versions.Where((directory, index) => index >= MaxVersions
                || DateTime.UtcNow - directory.LastWriteTimeUtc > MaxUnusedTime))
                oldVersion.Delete(recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{folder}' cannot be used, so its files are made anew each time: {error.Message}");
        }
    }

    public T GetOrCreate<T>(string name, Func<Stream, T> read, Func<T> create, Action<Stream, T> write)
    {
        var file = Path.Combine(folder, name);
        try
        {
            if (File.Exists(file))
                return Read(file, read);
        }
        catch (Exception error)
        {
            Log.Warning($"'{file}' cannot be read and is made anew: {error.Message}");
        }

        var result = create();
        try
        {
            // The file gets its name only when it is complete, because another running game may read it at any time.
            var temporary = $"{file}.{Guid.NewGuid():N}";
            using (var stream = File.Create(temporary))
            {
                write(stream, result);
                stream.WriteByte(EndMarker);
            }
            File.Move(temporary, file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{file}' cannot be kept: {error.Message}");
        }
        return result;
    }

    static T Read<T>(string file, Func<Stream, T> read)
    {
        using var stream = File.OpenRead(file);
        stream.Seek(-1, SeekOrigin.End);
        if (stream.ReadByte() != EndMarker)
            throw new InvalidDataException("its end is missing");
        stream.Position = 0;
        return read(stream);
    }
}
