using System.Net;
using System.Text;
using Korvu.Records.Calls;
using Korvu.Server.Accounts;
using Newtonsoft.Json;

namespace Korvu.Server.Web;

/// <summary>
/// Takes calls over HTTP: POST /call/NAME with the request as JSON. The reply is JSON too, also when a call is refused.
/// </summary>
public static class Calls
{
    // Whatever a call's type promises is there; nobody has to look for nulls again.
    static readonly System.Text.Json.JsonSerializerOptions Strict = new()
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    /// <summary>A call that needs no ticket. Whoever makes it may be after somebody's account, so it is counted, and his address is told.</summary>
    public static void MapOpenCall<TCall, TReply>(this WebApplication app, Func<TCall, IPAddress, Task<TReply>> handle) where TCall : ICall<TReply> =>
        app.MapPost($"/call/{typeof(TCall).Name}", http => AnswerAsync(http, async () =>
        {
            http.RequestServices.GetRequiredService<RateLimits>().CountAttempt(http);
            return JsonConvert.SerializeObject(await handle(await ReadAsync<TCall>(http), Neighbourhood.Of(http.Connection.RemoteIpAddress)));
        }));

    /// <summary>A call for the player whom the ticket proves.</summary>
    public static void MapCall<TCall, TReply>(this WebApplication app, Func<TCall, string, Task<TReply>> handle) where TCall : ICall<TReply> =>
        app.MapPost($"/call/{typeof(TCall).Name}", http => AnswerAsync(http, async () =>
        {
            var playerId = await FindCallerAsync(http);
            return JsonConvert.SerializeObject(await handle(await ReadAsync<TCall>(http), playerId));
        }));

    public static void MapCall<TCall>(this WebApplication app, Func<TCall, string, Task> handle) where TCall : ICall<Done> =>
        app.MapCall<TCall, Done>(async (call, playerId) =>
        {
            await handle(call, playerId);
            return new Done();
        });

    /// <summary>POST /function/NAME with the parameter as JSON; the answer is the function's text.</summary>
    public static void MapFunctions(this WebApplication app, Functions.CloudFunctions functions) =>
        app.MapPost("/function/{name}", http => AnswerAsync(http, async () =>
        {
            var playerId = await FindCallerAsync(http);
            return await functions.RunAsync((string)http.GetRouteValue("name")!, playerId, await ReadTextAsync(http));
        }));

    /// <summary>Writes an answer, or why there is none.</summary>
    public static async Task AnswerAsync(HttpContext http, Func<Task<string>> answer)
    {
        string text;
        try
        {
            text = await answer();
        }
        catch (Exception error)
        {
            var failure = Explain(http, error);
            http.Response.StatusCode = (int)failure.Code < 1000 ? (int)failure.Code : StatusCodes.Status409Conflict;
            text = JsonConvert.SerializeObject(failure);
        }
        http.Response.ContentType = "application/json; charset=utf-8";
        await http.Response.WriteAsync(text);
    }

    static async Task<string> FindCallerAsync(HttpContext http)
    {
        var limits = http.RequestServices.GetRequiredService<RateLimits>();
        var ticket = http.Request.Headers.Authorization.ToString();
        if (ticket.StartsWith("Bearer ")
            && await http.RequestServices.GetRequiredService<Sessions>().FindPlayerAsync(ticket["Bearer ".Length..]) is { } playerId)
        {
            limits.CountCall(playerId);
            return playerId;
        }
        limits.CountAttempt(http);
        throw new CallException(CallError.NotSignedIn, "Please sign in.");
    }

    static async Task<TCall> ReadAsync<TCall>(HttpContext http) =>
        System.Text.Json.JsonSerializer.Deserialize<TCall>(await ReadTextAsync(http), Strict)
        ?? throw new CallException(CallError.InvalidRequest, "There is no request.");

    static async Task<string> ReadTextAsync(HttpContext http)
    {
        using var reader = new StreamReader(http.Request.Body, Encoding.UTF8);
        return await reader.ReadToEndAsync();
    }

    // What went wrong inside is for the log; the caller learns only that it did.
    static CallFailure Explain(HttpContext http, Exception error)
    {
        switch (error)
        {
            case CallException refusal:
                return new(refusal.Code, refusal.Message);
            case Players.Refusal refusal:
                return new(CallError.NotAvailable, refusal.Message);
            case Players.UnknownPlayerException:
                return new(CallError.NotSignedIn, error.Message);
            case JsonException or System.Text.Json.JsonException:
                return new(CallError.InvalidRequest, "The request cannot be read.");
            case BadHttpRequestException { StatusCode: StatusCodes.Status413PayloadTooLarge }:
                return new(CallError.TooLarge, "The request is too large.");
            case BadHttpRequestException:
                return new(CallError.InvalidRequest, "The request broke off.");
            default:
                http.RequestServices.GetRequiredService<ILogger<GameServer>>().LogError(error, "{Path} failed.", http.Request.Path);
                return new(CallError.ServerError, "Something went wrong. Please try again.");
        }
    }
}
