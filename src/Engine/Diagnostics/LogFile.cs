using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Korvu.Engine.Diagnostics;

/// <summary>
/// Keeps the log of this start beside those of the last ones, for whoever looks into a fault later. It says nothing of
/// who plays: ids and the player's own folders are left out.
/// </summary>
public sealed partial class LogFile : IDisposable
{
    const int Kept = 10;

    static readonly string Home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    readonly StreamWriter file;

    LogFile(StreamWriter file, string version)
    {
        this.file = file;
        file.WriteLine($"Korvu {version}, {RuntimeInformation.OSDescription}, {RuntimeInformation.RuntimeIdentifier}, "
            + $"{RuntimeInformation.FrameworkDescription}, {Environment.ProcessorCount} cores, {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20} MB");
        Log.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += Bury;
        TaskScheduler.UnobservedTaskException += Notice;
    }

    /// <summary>Where the logs of this start and the last ones lie.</summary>
    public static string? Folder { get; private set; }

    /// <summary>Begins the log of this start. Where nothing can be written, the game goes without one.</summary>
    public static LogFile? Open(string folder, string version)
    {
        try
        {
            Directory.CreateDirectory(folder);
            foreach (var old in new DirectoryInfo(folder).GetFiles()
                .OrderByDescending(static file => file.LastWriteTimeUtc).Skip(Kept - 1))
                old.Delete();
            // Two that start within the same second both want a file.
            var name =
                $"{DateTime.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture)} {Environment.ProcessId}.log";
            var made = new LogFile(new(Path.Combine(folder, name)) { AutoFlush = true }, version);
            Folder = folder;
            return made;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"This start leaves no log: {error.Message}");
            return null;
        }
    }

    /// <summary>A log without this line belongs to a game that was torn from life.</summary>
    public void Dispose()
    {
        Write(LogLevel.Info, "The game was closed.");
        Log.Written -= Write;
        AppDomain.CurrentDomain.UnhandledException -= Bury;
        TaskScheduler.UnobservedTaskException -= Notice;
        lock (file)
            file.Dispose();
    }

    void Write(LogLevel level, string message)
    {
        var line = Private().Replace(message, "…");
        if (Home.Length > 1)
            line = line.Replace(Home, "~", StringComparison.Ordinal);
        lock (file)
            // Another thread may say something at the very end.
            if (file.BaseStream is { CanWrite: true })
                file.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {(level == LogLevel.Info ? "" : level.ToString().ToUpperInvariant() + " ")}{line}");
    }

    void Bury(object sender, UnhandledExceptionEventArgs end) =>
        Write(LogLevel.Error, $"The game ends here: {end.ExceptionObject}");

    void Notice(object? sender, UnobservedTaskExceptionEventArgs forgotten) =>
        Write(LogLevel.Error, $"Nobody looked at this: {forgotten.Exception}");

    /// <summary>The ids of accounts, devices and advertising.</summary>
    [GeneratedRegex(@"\b([0-9A-Fa-f]{16,}|[0-9A-Fa-f]{8}(-[0-9A-Fa-f]{4}){3}-[0-9A-Fa-f]{12})\b")]
    private static partial Regex Private();
}
