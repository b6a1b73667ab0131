/*
 * Puts a middleware in front of the server that spoils, delays or loses calls according to fields
 * that a test changes while the server runs. Each request picks its fault on arrival and is then
 * passed on, aborted or given a made-up answer. A slow call waits before the server carries it
 * out, whereas a call that matches DelayedCallName is carried out first and waits afterwards.
 * WaitingCallCount includes both kinds, so a test can tell when a call is being held.
 */
using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Korvu.Game.Tests.Backend;

public sealed class FaultInjector : IStartupFilter
{
    public volatile Fault Fault;

    /// <summary>Empty to affect all calls.</summary>
    public volatile string AffectedCallName = "";

    public volatile int RemainingCallsBeforeFault;

    public volatile int LostAnswerCount;

    public volatile int ReceivedCallCount;

    /// <summary>
    /// The server carries out this call, but sends the answer only after the test has changed this property.
    /// </summary>
    public volatile string? DelayedCallName;

    public int WaitingCallCount => waitingCallCount;

    public TimeSpan MaxSlowCallDelay { get; set; } = TimeSpan.FromMilliseconds(300);

    int waitingCallCount;

    public Action<IApplicationBuilder> Configure(Action<IApplicationBuilder> next) => app =>
    {
        // This comes before next, so that the middleware can keep a call from everything that next
        // adds.
        app.Use(HandleAsync);
        next(app);
    };

    async Task HandleAsync(HttpContext http, RequestDelegate next)
    {
        var isCall = !http.Request.Path.StartsWithSegments("/rooms");
        var fault = isCall && http.Request.Path.Value!.EndsWith(AffectedCallName) ? Fault : Fault.None;
        if (isCall)
            ReceivedCallCount++;
        // With a count of 1 and CallLost, the first affected call succeeds and the second is lost.
        // Unaffected calls do not use up the count.
        if (fault != Fault.None && RemainingCallsBeforeFault > 0)
        {
            RemainingCallsBeforeFault--;
            fault = Fault.None;
        }
        switch (fault)
        {
            case Fault.None:
                await next(http);
                await WaitIfDelayedAsync(http.Request.Path.Value!);
                break;
            case Fault.Slow:
                Interlocked.Increment(ref waitingCallCount);
                try
                {
                    // A test ends the wait early by changing Fault, which is noticed after about 5
                    // ms.
                    for (var start = Stopwatch.GetTimestamp(); Fault == Fault.Slow
                        && Stopwatch.GetElapsedTime(start) < MaxSlowCallDelay;)
                        await Task.Delay(5);
                    await next(http);
                }
                finally
                {
                    Interlocked.Decrement(ref waitingCallCount);
                }
                break;
            case Fault.CallLost:
                http.Abort();
                break;
            case Fault.AnswerLost:
                // The server does its work, but the body of its answer goes nowhere.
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
                    Fault.JsonNullAnswer => "null",
                    Fault.EmptyAnswer => "",
                    _ => "<html>Please pay for your coffee.</html>"
                });
                break;
        }
    }

    async Task WaitIfDelayedAsync(string path)
    {
        if (DelayedCallName is not { } callName || !path.EndsWith(callName))
            return;
        Interlocked.Increment(ref waitingCallCount);
        // Both null and another name release the call.
        while (DelayedCallName == callName)
            await Task.Delay(5);
        Interlocked.Decrement(ref waitingCallCount);
    }
}
