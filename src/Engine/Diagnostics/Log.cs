/*
 * Sends each message to the console and then to the subscribers of MessageLogged, such as LogFile,
 * on the thread that logs it. Both get the text without colour tags.
 */
using System.Text.RegularExpressions;

namespace Korvu.Engine.Diagnostics;

public static partial class Log
{
    public static event Action<LogLevel, string>? MessageLogged;

    public static void Info(string message) => Write(LogLevel.Info, message);

    public static void Warning(string message) => Write(LogLevel.Warning, message);

    public static void Error(string message) => Write(LogLevel.Error, message);

    /// <summary>
    /// Appends the crash metadata to the exception's full text, which includes its stack trace.
    /// </summary>
    public static void UnhandledError(Exception error) => Write(LogLevel.Error, error + CrashMetadata.Describe());

    static void Write(LogLevel level, string message)
    {
        // Neither the console nor a log file can show colour tags.
        message = ColorTags().Replace(message, "");
        // Warnings and errors go to the error stream, so they can be redirected apart from plain
        // information.
        var output = level == LogLevel.Info ? Console.Out : Console.Error;
        output.WriteLine(message);
        MessageLogged?.Invoke(level, message);
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColorTags();
}
