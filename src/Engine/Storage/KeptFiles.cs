namespace Korvu.Engine.Storage;

/// <summary>
/// Keeps what takes long to make in files, for as long as the code that makes it stays the same. Several games may
/// share the folder.
/// </summary>
public sealed class KeptFiles
{
    /// <summary>
    /// The last byte of every file: what a failing machine has left half-written ends in zeros, or too early.
    /// </summary>
    const byte End = 0xE5;

    /// <summary>Whoever builds the game has a new version with every change.</summary>
    const int MostVersions = 6;

    static readonly TimeSpan KeepUnused = TimeSpan.FromDays(30);

    readonly string folder;

    /// <summary>The version names the code: what another version has made is made anew.</summary>
    public KeptFiles(string parent, string version)
    {
        folder = Path.Combine(parent, version);
        try
        {
            Directory.CreateDirectory(folder);
            Directory.SetLastWriteTimeUtc(folder, DateTime.UtcNow);
            var versions = new DirectoryInfo(parent).EnumerateDirectories()
                .OrderByDescending(static version => version.LastWriteTimeUtc).ToList();
            foreach (var other in versions.Where((version, rank) => rank >= MostVersions
                || DateTime.UtcNow - version.LastWriteTimeUtc > KeepUnused))
                other.Delete(recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{folder}' cannot be used, so its files are made anew each time: {error.Message}");
        }
    }

    public T GetOrMake<T>(string name, Func<Stream, T> read, Func<T> make, Action<Stream, T> write)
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

        var made = make();
        try
        {
            // Another game may be reading: it must find all of the file or none of it.
            var temporary = $"{file}.{Guid.NewGuid():N}";
            using (var stream = File.Create(temporary))
            {
                write(stream, made);
                stream.WriteByte(End);
            }
            File.Move(temporary, file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{file}' cannot be kept: {error.Message}");
        }
        return made;
    }

    static T Read<T>(string file, Func<Stream, T> read)
    {
        using var stream = File.OpenRead(file);
        stream.Seek(-1, SeekOrigin.End);
        if (stream.ReadByte() != End)
            throw new InvalidDataException("its end is missing");
        stream.Position = 0;
        return read(stream);
    }
}
