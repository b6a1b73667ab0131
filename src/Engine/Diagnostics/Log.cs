using System.Text.RegularExpressions;

namespace Korvu.Engine.Diagnostics;

/// <summary>The log of the game. It writes to the console and raises an event for each message.</summary>
public static partial class Log
{
    public static event Action<LogLevel, string>? MessageLogged;

    public static void Info(string message) => Write(LogLevel.Info, message);

    public static void Warning(string message) => Write(LogLevel.Warning, message);

    public static void Error(string message) => Write(LogLevel.Error, message);

    /// <summary>Logs an unhandled exception with details. The game continues.</summary>
    public static void UnhandledError(Exception error) => Write(LogLevel.Error, error + CrashMetadata.Describe());

    static void Write(LogLevel level, string message)
    {
        // Some messages contain colour tags, which neither the console nor a file can show.
        message = ColorTags().Replace(message, "");
        var console = level == LogLevel.Info ? Console.Out : Console.Error;
        console.WriteLine(message);
        MessageLogged?.Invoke(level, message);
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColorTags();
}
