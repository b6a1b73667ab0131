using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Korvu.Game.Tests.Backend;

/// <summary>Simulates a fault for all calls to a server, or only for one kind of call.</summary>
public sealed class FaultInjector : IStartupFilter
{
    public volatile Fault Fault;

    /// <summary>Only calls whose URL path ends with this text fail. An empty text affects all calls.</summary>
    public volatile string AffectedCall = "";

    /// <summary>How many calls still succeed before the fault begins.</summary>
    public volatile int CallsBeforeFault;

    public volatile int LostAnswerCount;

    public volatile int ReceivedCallCount;

    /// <summary>
    /// Answers to calls whose URL path ends with this text are held back until the text changes. The server carries out
    /// these calls at once.
    /// </summary>
    public volatile string? UnansweredCall;

    /// <summary>How many delayed answers have not been sent yet.</summary>
    public int PendingAnswerCount => pendingAnswerCount;

    /// <summary>The maximum delay of slow answers. They are sent earlier if the fault ends.</summary>
    public TimeSpan MaximumDelay { get; set; } = TimeSpan.FromMilliseconds(300);

    int pendingAnswerCount;

    public Action<IApplicationBuilder> Configure(Action<IApplicationBuilder> next) => app =>
    {
        app.Use(HandleAsync);
        next(app);
    };

    async Task HandleAsync(HttpContext http, RequestDelegate next)
    {
        var isCall = !http.Request.Path.StartsWithSegments("/rooms");
        var fault = isCall && http.Request.Path.Value!.EndsWith(AffectedCall) ? Fault : Fault.None;
        if (isCall)
            ReceivedCallCount++;
        if (fault != Fault.None && CallsBeforeFault > 0)
        {
            CallsBeforeFault--;
            fault = Fault.None;
        }
        switch (fault)
        {
            case Fault.None:
                await next(http);
                await WaitWhileHeldBackAsync(http.Request.Path.Value!);
                break;
            case Fault.Slow:
                Interlocked.Increment(ref pendingAnswerCount);
                try
                {
                    for (var start = Stopwatch.GetTimestamp(); Fault == Fault.Slow
                        && Stopwatch.GetElapsedTime(start) < MaximumDelay;)
                        await Task.Delay(5);
                    await next(http);
                }
                finally
                {
                    Interlocked.Decrement(ref pendingAnswerCount);
                }
                break;
            case Fault.Unreachable:
                http.Abort();
                break;
            case Fault.AnswerLost:
                http.Response.Body = Stream.Null;
                await next(http);
                LostAnswerCount++;
                http.Abort();
                break;
            case Fault.Forbidden or Fault.ServerFull:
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

    async Task WaitWhileHeldBackAsync(string path)
    {
        if (UnansweredCall is not { } heldCall || !path.EndsWith(heldCall))
            return;
        Interlocked.Increment(ref pendingAnswerCount);
        while (UnansweredCall == heldCall)
            await Task.Delay(5);
        Interlocked.Decrement(ref pendingAnswerCount);
    }
}
