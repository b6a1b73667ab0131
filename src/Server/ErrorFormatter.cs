using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Logging.Console;

namespace Korvu.Server;

/// <summary>
/// Writes errors to the console, but only the first ones of each minute. Otherwise a repeated error could fill the
/// disk if the output is saved.
/// </summary>
public sealed class ErrorFormatter() : ConsoleFormatter(nameof(ErrorFormatter))
{
    const int MaxErrorsPerMinute = 20;

    readonly Lock countLock = new();
    long minute;
    int count;

    public override void Write<TState>(in LogEntry<TState> entry, IExternalScopeProvider? scopes, TextWriter console)
    {
        var errorNumber = CountError();
        if (errorNumber > MaxErrorsPerMinute)
            return;
        var text = entry.Formatter(entry.State, entry.Exception);
        console.WriteLine($"{DateTime.Now:u} {entry.LogLevel}: {text} ({entry.Category})");
        if (entry.Exception != null)
            console.WriteLine(entry.Exception);
        if (errorNumber == MaxErrorsPerMinute)
            console.WriteLine("What else goes wrong in this minute is not written down.");
    }

    int CountError()
    {
        lock (countLock)
        {
            var currentMinute = Environment.TickCount64 / 60_000;
            (minute, count) = (currentMinute, currentMinute == minute ? count + 1 : 1);
            return count;
        }
    }
}
