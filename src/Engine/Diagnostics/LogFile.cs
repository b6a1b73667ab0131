using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Korvu.Engine.Diagnostics;

/// <summary>
/// Saves the log of each start of the game in a new file, and deletes the oldest files. Logs contain no personal data:
/// ids and the path of the player's home folder are removed.
/// </summary>
public sealed partial class LogFile : IDisposable
{
    const int MaxFiles = 10;

    static readonly string HomeFolder = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly StreamWriter file;

    LogFile(StreamWriter file, string version)
    {
        this.file = file;
        file.WriteLine($"Korvu {version}, {RuntimeInformation.OSDescription}, {RuntimeInformation.RuntimeIdentifier}, "
            + $"{RuntimeInformation.FrameworkDescription}, {Environment.ProcessorCount} cores, "
            + $"{GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20} MB");
        Log.MessageLogged += Write;
        AppDomain.CurrentDomain.UnhandledException += WriteCrash;
        TaskScheduler.UnobservedTaskException += WriteUnobservedException;
    }

    /// <summary>The folder with the logs. Null if there is no log.</summary>
    public static string? Folder { get; private set; }

    /// <summary>Starts a new log file. Returns null if the folder is not writable.</summary>
    public static LogFile? Open(string folder, string version)
    {
        try
        {
            Directory.CreateDirectory(folder);
            foreach (var old in new DirectoryInfo(folder).GetFiles()
                .OrderByDescending(static file => file.LastWriteTimeUtc).Skip(MaxFiles - 1))
                old.Delete();
            // The process id keeps the names apart if the game starts twice within a second.
            var now = DateTime.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture);
            var path = Path.Combine(folder, $"{now} {Environment.ProcessId}.log");
            var logFile = new LogFile(new(path) { AutoFlush = true }, version);
            Folder = folder;
            return logFile;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"This start leaves no log: {error.Message}");
            return null;
        }
    }

    /// <summary>Writes a last line. If it is missing in a log, the game has crashed.</summary>
    public void Dispose()
    {
        Write(LogLevel.Info, "The game was closed.");
        Log.MessageLogged -= Write;
        AppDomain.CurrentDomain.UnhandledException -= WriteCrash;
        TaskScheduler.UnobservedTaskException -= WriteUnobservedException;
        lock (file)
            file.Dispose();
    }

    void Write(LogLevel level, string message)
    {
        var line = PrivateIds().Replace(message, "…");
        if (HomeFolder.Length > 1)
            line = line.Replace(HomeFolder, "~", StringComparison.Ordinal);
        var prefix = level == LogLevel.Info ? "" : level.ToString().ToUpperInvariant() + " ";
        lock (file)
            // Other threads may still write after the file was closed.
            if (file.BaseStream is { CanWrite: true })
                file.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {prefix}{line}");
    }

    void WriteCrash(object sender, UnhandledExceptionEventArgs crash) =>
        Write(LogLevel.Error, $"The game ends here: {crash.ExceptionObject}");

    void WriteUnobservedException(object? sender, UnobservedTaskExceptionEventArgs failure) =>
        Write(LogLevel.Error, $"Nobody looked at this: {failure.Exception}");

    /// <summary>Matches the ids of accounts, devices and advertising.</summary>
    [GeneratedRegex(@"\b([0-9A-Fa-f]{16,}|[0-9A-Fa-f]{8}(-[0-9A-Fa-f]{4}){3}-[0-9A-Fa-f]{12})\b")]
    private static partial Regex PrivateIds();
}
