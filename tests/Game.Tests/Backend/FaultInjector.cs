using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Korvu.Game.Tests.Backend;

/// <summary>Simulates a fault for all calls to a server, or only for one kind of call.</summary>
public sealed class FaultInjector : IStartupFilter
{
    public volatile Fault Fault;

    /// <summary>The end of the URL path of the calls that fail. If it is empty, all calls fail.</summary>
    public volatile string AffectedCall = "";

    /// <summary>How many calls still succeed before the fault begins.</summary>
    public volatile int CallsBeforeFault;

    public volatile int LostAnswers;

    public volatile int ReceivedCalls;

    /// <summary>
    /// The end of the URL path of calls whose answers wait until this value changes. The calls are carried out at once.
    /// </summary>
    public volatile string? BlockedCall;

    /// <summary>How many delayed answers have not been sent yet.</summary>
    public int PendingAnswers => pendingAnswers;

    /// <summary>The maximum delay of slow answers. They are sent earlier if the fault ends.</summary>
    public TimeSpan MaximumDelay { get; set; } = TimeSpan.FromMilliseconds(300);

    int pendingAnswers;

    public Action<IApplicationBuilder> Configure(Action<IApplicationBuilder> next) => app =>
    {
        app.Use(HandleAsync);
        next(app);
    };

    async Task HandleAsync(HttpContext http, RequestDelegate next)
    {
        var fault = http.Request.Path.StartsWithSegments("/rooms")
            || !http.Request.Path.Value!.EndsWith(AffectedCall) ? Fault.None : Fault;
        if (!http.Request.Path.StartsWithSegments("/rooms"))
            ReceivedCalls++;
        if (fault != Fault.None && CallsBeforeFault > 0)
        {
            CallsBeforeFault--;
            fault = Fault.None;
        }
        switch (fault)
        {
            case Fault.None:
                await next(http);
                await WaitWhileBlockedAsync(http.Request.Path.Value!);
                break;
            case Fault.Slow:
                Interlocked.Increment(ref pendingAnswers);
                try
                {
                    for (var start = Stopwatch.GetTimestamp(); Fault == Fault.Slow
                        && Stopwatch.GetElapsedTime(start) < MaximumDelay;)
                        await Task.Delay(5);
                    await next(http);
                }
                finally
                {
                    // This must also happen if the caller has cancelled the request.
                    Interlocked.Decrement(ref pendingAnswers);
                }
                break;
            case Fault.Unreachable:
                http.Abort();
                break;
            case Fault.AnswerLost:
                http.Response.Body = Stream.Null;
                await next(http);
                LostAnswers++;
                http.Abort();
                break;
            case Fault.Refused or Fault.ServerFull:
                http.Response.StatusCode = fault == Fault.ServerFull ? StatusCodes.Status503ServiceUnavailable
                    : StatusCodes.Status403Forbidden;
                await http.Response.WriteAsync("""{"Code":403,"Message":"Not now."}""");
                break;
            default:
                await http.Response.WriteAsync(fault switch
                {
                    Fault.NullAnswer => "null",
                    Fault.EmptyAnswer => "",
                    _ => "<html>Please pay for your coffee.</html>"
                });
                break;
        }
    }

    async Task WaitWhileBlockedAsync(string path)
    {
        if (BlockedCall is not { } blocked || !path.EndsWith(blocked))
            return;
        Interlocked.Increment(ref pendingAnswers);
        while (BlockedCall == blocked)
            await Task.Delay(5);
        Interlocked.Decrement(ref pendingAnswers);
    }
}
