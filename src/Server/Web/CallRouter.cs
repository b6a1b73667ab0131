/*
 * Matches POST requests to handlers by path and passes the rest on to the next middleware. The Map
 * methods fill a plain dictionary, so mapping must be finished before HandleAsync serves requests
 * in parallel. Handlers run inside AnswerAsync, which turns a returned text or a thrown exception
 * into one JSON response. For signed-in players, AnswerPlayerAsync first finds the player, counts
 * the call and waits for a free slot; the body is read after that, so a refused caller costs no
 * parsing.
 */
using System.Net;
using System.Text;
using Korvu.Records.Calls;
using Korvu.Server.Accounts;
using Korvu.Server.Functions;
using Microsoft.AspNetCore.Http.Features;
using Newtonsoft.Json;

namespace Korvu.Server.Web;

/// <summary>
/// Answers the game's calls over HTTP: POST /call/NAME with a request as JSON, and POST /function/NAME with the
/// parameter of a <see cref="CloudFunction"/>.
/// </summary>
public sealed class CallRouter(CloudFunctions functions)
{
    public const int MaxRequestBytes = 8 * 1024;

    /// <summary>
    /// The key is the whole path, made from the type name of the call, and is compared with exact
    /// case. Mapping the same call type twice replaces the earlier handler.
    /// </summary>
    readonly Dictionary<string, RequestDelegate> handlers = [];

    public void MapAnonymous<TCall, TReply>(Func<TCall, IPAddress, Task<TReply>> handle)
        where TCall : class, ICall<TReply> =>
        handlers[$"/call/{typeof(TCall).Name}"] = http => AnswerAsync(http, async () =>
        {
            // Counting comes before reading, so that an address over its limit is refused before
            // its body is parsed.
            http.RequestServices.GetRequiredService<RateLimits>().RefuseTooManyAnonymousRequests(http);
            return JsonConvert.SerializeObject(await handle(await ReadAsync<TCall>(http),
                ClientNetwork.GetAddressForLimits(http.Connection.RemoteIpAddress)));
        });

    /// <param name="handle">Receives the call and the id of the signed-in player.</param>
    public void Map<TCall, TReply>(Func<TCall, string, Task<TReply>> handle) where TCall : class, ICall<TReply> =>
        handlers[$"/call/{typeof(TCall).Name}"] = http => AnswerPlayerAsync(http, async playerId =>
            JsonConvert.SerializeObject(await handle(await ReadAsync<TCall>(http), playerId)));

    /// <summary>
    /// Wraps a handler that has no result, so that the caller still receives a JSON object as the
    /// reply.
    /// </summary>
    public void Map<TCall>(Func<TCall, string, Task> handle) where TCall : class, ICall<EmptyReply> =>
        Map<TCall, EmptyReply>(async (call, playerId) =>
        {
            await handle(call, playerId);
            return new EmptyReply();
        });

    public Task HandleAsync(HttpContext http, RequestDelegate next)
    {
        if (!HttpMethods.IsPost(http.Request.Method))
            return next(http);
        // The remainder keeps its leading slash: "/function/Foo" leaves "/Foo", and cutting one
        // character gives "Foo". A bare "/function" leaves nothing and falls through to the lookup
        // below.
        if (http.Request.Path.StartsWithSegments("/function", out var functionPath) && functionPath.HasValue)
            return RunFunctionAsync(http, functionPath.Value![1..]);
        return handlers.TryGetValue(http.Request.Path.Value ?? "", out var handler) ? handler(http) : next(http);
    }

    Task RunFunctionAsync(HttpContext http, string functionName) => AnswerPlayerAsync(http, async playerId =>
    {
        var function = functions.Find(functionName);
        // The limit depends on the function, so the function is looked up first. It must be set
        // before the body is read, because the server rejects a change once reading has begun.
        http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize =
            function.MaxParameterBytes;
        var parameter = await ReadTextAsync(http);
        // The length is known only after reading, so this charge comes on top of the one call
        // counted at authentication. A parameter of 40,000 characters adds 40,000 / 16,384 = 2,
        // which makes three calls in total.
        http.RequestServices.GetRequiredService<RateLimits>().CountExtraCalls(playerId, parameter.Length);
        return await function.RunAsync(playerId, parameter);
    });

    static Task AnswerPlayerAsync(HttpContext http, Func<string, Task<string>> getAnswer) =>
        AnswerAsync(http, async () =>
        {
            // The call is counted before it waits for a slot, so waiting calls have already used
            // up the player's allowance. The slot is held until the answer text is complete and is
            // freed before the response is written, also when the handler throws.
            var playerId = await AuthenticateAndCountCallAsync(http);
            using var permit =
                await http.RequestServices.GetRequiredService<RateLimits>().WaitForCallSlotAsync(playerId);
            return await getAnswer(playerId);
        });

    /// <summary>
    /// The answer is built completely before anything is written, so the status code can still be
    /// changed when building it fails.
    /// </summary>
    static async Task AnswerAsync(HttpContext http, Func<Task<string>> getAnswer)
    {
        string answer;
        try
        {
            answer = await getAnswer();
        }
        catch (Exception error)
        {
            var failure = CreateFailure(http, error);
            // Codes below 1000 double as the HTTP status. Larger ones are no valid status, so they
            // are sent as 409 and the failure in the body tells them apart.
            var isHttpStatusCode = (int)failure.Code < 1000;
            http.Response.StatusCode = isHttpStatusCode ? (int)failure.Code : StatusCodes.Status409Conflict;
            answer = JsonConvert.SerializeObject(failure);
        }
        http.Response.ContentType = "application/json; charset=utf-8";
        await http.Response.WriteAsync(answer);
    }

    static async Task<string> AuthenticateAndCountCallAsync(HttpContext http)
    {
        var limits = http.RequestServices.GetRequiredService<RateLimits>();
        var authorization = http.Request.Headers.Authorization.ToString();
        if (authorization.StartsWith("Bearer ")
            && await http.RequestServices.GetRequiredService<Sessions>()
                .FindPlayerIdAsync(authorization["Bearer ".Length..]) is { } playerId)
        {
            limits.CountOneCall(playerId);
            return playerId;
        }
        // A missing or unknown token is charged to the address, which limits guessing of tokens.
        // Once that limit is used up, this line throws and the caller sees "too many calls"
        // instead of "please sign in".
        limits.RefuseTooManyAnonymousRequests(http);
        throw new CallException(CallError.NotSignedIn, "Please sign in.");
    }

    static async Task<TCall> ReadAsync<TCall>(HttpContext http) where TCall : class =>
        CallJson.Read<TCall>(await ReadTextAsync(http))
        ?? throw new CallException(CallError.InvalidRequest, "There is no request.");

    /// <summary>
    /// Both the raw character and its JSON escape are refused, because parsing would turn the
    /// escape into the real character later.
    /// </summary>
    static async Task<string> ReadTextAsync(HttpContext http)
    {
        using var reader = new StreamReader(http.Request.Body, Encoding.UTF8);
        var text = await reader.ReadToEndAsync();
        // PostgreSQL cannot store NUL characters.
        return text.Contains('\0') || text.Contains("\\u0000")
            ? throw new CallException(CallError.InvalidRequest, "A text holds a zero sign.") : text;
    }

    static CallFailure CreateFailure(HttpContext http, Exception error)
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
            // This case must stay above the general BadHttpRequestException, which would otherwise
            // match first and hide that the size was the reason.
            case BadHttpRequestException { StatusCode: StatusCodes.Status413PayloadTooLarge }:
                return new(CallError.TooLarge, "The request is too large.");
            case BadHttpRequestException:
                return new(CallError.InvalidRequest, "The request broke off.");
            default:
                // The details of an internal error could help an attacker, so they are not sent.
                http.RequestServices.GetRequiredService<ILogger<GameServer>>()
                    .LogError(error, "{Path} failed.", http.Request.Path);
                return new(CallError.ServerError, "Something went wrong. Please try again.");
        }
    }
}
