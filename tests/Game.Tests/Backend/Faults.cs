using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Korvu.Game.Tests.Backend;

/// <summary>Sits in front of a server and spoils its answers: all of them, or only those to one call.</summary>
public sealed class Faults : IStartupFilter
{
    public volatile Fault Fault;

    /// <summary>The end of the path of the call to spoil. If empty, all calls are spoilt.</summary>
    public volatile string Call = "";

    /// <summary>How many calls succeed before the faults begin.</summary>
    public volatile int Spared;

    /// <summary>How many answers were lost.</summary>
    public volatile int Lost;

    /// <summary>How many calls have arrived.</summary>
    public volatile int Asked;

    /// <summary>
    /// The end of the path of calls that are carried out at once, but not answered until this value changes.
    /// </summary>
    public volatile string? Held;

    /// <summary>How many slow answers are still on their way.</summary>
    public int Late => late;

    /// <summary>The longest time that they take. When the fault ends, they arrive at once.</summary>
    public TimeSpan Lateness { get; set; } = TimeSpan.FromMilliseconds(300);

    int late;

    public Action<IApplicationBuilder> Configure(Action<IApplicationBuilder> next) => app =>
    {
        app.Use(AnswerAsync);
        next(app);
    };

    async Task AnswerAsync(HttpContext http, RequestDelegate next)
    {
        var fault = http.Request.Path.StartsWithSegments("/rooms")
            || !http.Request.Path.Value!.EndsWith(Call) ? Fault.None : Fault;
        if (!http.Request.Path.StartsWithSegments("/rooms"))
            Asked++;
        if (fault != Fault.None && Spared > 0)
        {
            Spared--;
            fault = Fault.None;
        }
        switch (fault)
        {
            case Fault.None:
                await next(http);
                await HoldAsync(http.Request.Path.Value!);
                break;
            case Fault.Slow:
                Interlocked.Increment(ref late);
                try
                {
                    for (var asked = Stopwatch.GetTimestamp(); Fault == Fault.Slow
                        && Stopwatch.GetElapsedTime(asked) < Lateness;)
                        await Task.Delay(5);
                    await next(http);
                }
                finally
                {
                    // This must also happen if the caller no longer waits.
                    Interlocked.Decrement(ref late);
                }
                break;
            case Fault.Unreachable:
                http.Abort();
                break;
            case Fault.AnswerLost:
                http.Response.Body = Stream.Null;
                await next(http);
                Lost++;
                http.Abort();
                break;
            case Fault.Refused or Fault.Full:
                http.Response.StatusCode = fault == Fault.Full ? StatusCodes.Status503ServiceUnavailable
                    : StatusCodes.Status403Forbidden;
                await http.Response.WriteAsync("""{"Code":403,"Message":"Not now."}""");
                break;
            default:
                await http.Response.WriteAsync(fault switch
                {
                    Fault.Null => "null",
                    Fault.Empty => "",
                    _ => "<html>Please pay for your coffee.</html>"
                });
                break;
        }
    }

    async Task HoldAsync(string path)
    {
        if (Held is not { } held || !path.EndsWith(held))
            return;
        Interlocked.Increment(ref late);
        while (Held == held)
            await Task.Delay(5);
        Interlocked.Decrement(ref late);
    }
}
