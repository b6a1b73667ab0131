/*
 * Writes each logged message with its time to a new file per start, and keeps only the newest
 * files. Create makes room, opens the file and subscribes to the log and to the events for
 * unhandled errors, and Dispose undoes this. All entries pass through Write, which masks ids and
 * the home folder and locks the writer, because messages can come from several threads.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Korvu.Engine.Diagnostics;

/// <summary>Saves the log of the running game, without personal data.</summary>
public sealed partial class LogFile : IDisposable
{
    const int MaxFileCount = 10;

    static readonly string HomeFolder = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly StreamWriter writer;

    /// <summary>
    /// The header is written before subscribing, so it is the first line and needs no lock.
    /// </summary>
    LogFile(StreamWriter writer, string gameVersion)
    {
        this.writer = writer;
        writer.WriteLine($"Korvu {gameVersion}, {RuntimeInformation.OSDescription}, "
            + $"{RuntimeInformation.RuntimeIdentifier}, {RuntimeInformation.FrameworkDescription}, "
            + $"{Environment.ProcessorCount} cores, {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20} MB");
        Log.MessageLogged += Write;
        AppDomain.CurrentDomain.UnhandledException += WriteCrash;
        TaskScheduler.UnobservedTaskException += WriteUnobservedException;
    }

    /// <summary>
    /// Stays null until Create has succeeded once.
    /// </summary>
    public static string? Folder { get; private set; }

    /// <summary>
    /// Returns null if the folder or file cannot be used, so that the game can run without a log.
    /// </summary>
    public static LogFile? Create(string folder, string gameVersion)
    {
        try
        {
            Directory.CreateDirectory(folder);
            // Keeps the 9 newest files, so the new one makes 10. Every file in the folder counts,
            // whatever its name, so nothing else should be stored there.
            foreach (var oldFile in new DirectoryInfo(folder).GetFiles()
                .OrderByDescending(static file => file.LastWriteTimeUtc).Skip(MaxFileCount - 1))
                oldFile.Delete();
            // Dots separate the time because Windows does not allow colons in file names.
            var startTime = DateTime.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture);
            // The process id keeps the names apart if the game starts twice within a second.
            var path = Path.Combine(folder, $"{startTime} {Environment.ProcessId}.log");
            // AutoFlush passes on each line at once, so the last lines before a crash are not lost
            // in the writer's buffer.
            var logFile = new LogFile(new(path) { AutoFlush = true }, gameVersion);
            Folder = folder;
            return logFile;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"This start leaves no log: {error.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        // If a log does not end with this line, the game has crashed.
        Write(LogLevel.Info, "The game was closed.");
        // The static events would otherwise keep this object alive and go on calling it.
        Log.MessageLogged -= Write;
        AppDomain.CurrentDomain.UnhandledException -= WriteCrash;
        TaskScheduler.UnobservedTaskException -= WriteUnobservedException;
        lock (writer)
            writer.Dispose();
    }

    void Write(LogLevel level, string message)
    {
        // A run of 16 or more hexadecimal digits, or a GUID, becomes a single "…".
        var line = PrivateIdPattern().Replace(message, "…");
        // An empty folder name would make Replace throw, and a bare "/" would turn every slash
        // into "~".
        if (HomeFolder.Length > 1)
            line = line.Replace(HomeFolder, "~", StringComparison.Ordinal);
        var prefix = level == LogLevel.Info ? "" : level.ToString().ToUpperInvariant() + " ";
        lock (writer)
            // Other threads may still write after the file was closed.
            if (writer.BaseStream is { CanWrite: true })
                writer.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {prefix}{line}");
    }

    void WriteCrash(object sender, UnhandledExceptionEventArgs crash) =>
        Write(LogLevel.Error, $"The game ends here: {crash.ExceptionObject}");

    /// <summary>
    /// The runtime raises this only when the failed task is garbage collected, so the entry can
    /// appear long after the failure.
    /// </summary>
    void WriteUnobservedException(object? sender, UnobservedTaskExceptionEventArgs failure) =>
        Write(LogLevel.Error, $"Nobody looked at this: {failure.Exception}");

    /// <summary>Matches the ids of accounts, devices and advertising.</summary>
    [GeneratedRegex(@"\b([0-9A-Fa-f]{16,}|[0-9A-Fa-f]{8}(-[0-9A-Fa-f]{4}){3}-[0-9A-Fa-f]{12})\b")]
    private static partial Regex PrivateIdPattern();
}
