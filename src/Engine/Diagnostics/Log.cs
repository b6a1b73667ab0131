using System.Text.RegularExpressions;

namespace Korvu.Engine.Diagnostics;

/// <summary>The engine's log. Lines go to the console and to whoever listens.</summary>
public static partial class Log
{
    /// <summary>Hears every line; tests and the crash report listen here.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Info(string message) => Write(LogLevel.Info, message);

    public static void Warning(string message) => Write(LogLevel.Warning, message);

    public static void Error(string message) => Write(LogLevel.Error, message);

    /// <summary>An error that nobody handled: the game goes on, the log has the whole story.</summary>
    public static void Unhandled(Exception error) => Write(LogLevel.Error, error + CrashMetadata.Describe());

    static void Write(LogLevel level, string message)
    {
        // Colours are for a window that shows the log; neither a console nor a file knows them.
        message = ColorTags().Replace(message, "");
        var console = level == LogLevel.Info ? Console.Out : Console.Error;
        console.WriteLine(message);
        Written?.Invoke(level, message);
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColorTags();
}
