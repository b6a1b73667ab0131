/*
 * Writes log entries to the console, up to 20 in a minute, and drops the rest. Write asks
 * CountError for the entry's number within the current minute and prints the entry only if this
 * number is within the limit.
 */
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Logging.Console;

namespace Korvu.Server;

/// <summary>Limits the errors on the console, so that a saved log cannot fill the disk.</summary>
public sealed class ErrorFormatter() : ConsoleFormatter(nameof(ErrorFormatter))
{
    const int MaxErrorsPerMinute = 20;

    readonly Lock countLock = new();
    long countedMinute;
    int errorCount;

    public override void Write<TState>(in LogEntry<TState> entry, IExternalScopeProvider? scopes, TextWriter console)
    {
        var errorNumber = CountError();
        if (errorNumber > MaxErrorsPerMinute)
            return;
        var text = entry.Formatter(entry.State, entry.Exception);
        console.WriteLine($"{DateTime.UtcNow:u} {entry.LogLevel}: {text} ({entry.Category})");
        if (entry.Exception != null)
            console.WriteLine(entry.Exception);
        // Only the twentieth entry has exactly this number, so the notice appears at most once a
        // minute.
        if (errorNumber == MaxErrorsPerMinute)
            console.WriteLine("What else goes wrong in this minute is not written down.");
    }

    int CountError()
    {
        lock (countLock)
        {
            // Minutes count from the system's start, so changes to the clock do not matter. The
            // right side is evaluated before either field is assigned, so the comparison still
            // sees the previous minute.
            var currentMinute = Environment.TickCount64 / 60_000;
            (countedMinute, errorCount) = (currentMinute, currentMinute == countedMinute ? errorCount + 1 : 1);
            return errorCount;
        }
    }
}
