using System.Net.Http.Headers;
using System.Text;
using Korvu.Records;
using Korvu.Records.Calls;
using Newtonsoft.Json;

namespace Korvu.Realtime;

/// <summary>Calls the server over HTTP on behalf of the player who has signed in.</summary>
public sealed class BackendConnection(HttpClient http, string address) : IDisposable
{
    static readonly TimeSpan RequestTimeout = TimeSpan.FromSeconds(20);

    readonly string address = address.TrimEnd('/');
    Task? sessionRenewal;

    public BackendConnection(string address) : this(new HttpClient { Timeout = RequestTimeout }, address) { }

    public PlayerSession? Session { get; set; }

    /// <summary>Called on a background thread to replace an expired <see cref="Session"/>.</summary>
    public Func<Task>? SignInAgain { get; set; }

    public BackendConnection CreateSignedOutCopy() => new(http, address);

    /// <summary>Throws a <see cref="CallFailedException"/> if the call fails.</summary>
    public Task<TReply> CallAsync<TReply>(ICall<TReply> call) => Task.Run(async () =>
    {
        var reply = ReadReply<TReply>(await PostAsync($"call/{call.GetType().Name}", CallJson.Write(call)));
        if (reply is PlayerSession newSession)
            Session = newSession;
        return reply;
    });

    /// <summary>
    /// Runs the server function of this name and returns its reply. Requests that implement <see cref="ICall{TReply}"/>
    /// need <see cref="CallAsync{TReply}"/> instead. Throws a <see cref="CallFailedException"/> if the call fails.
    /// </summary>
    public Task<string> CallFunctionAsync(string functionName, object? parameter = null)
    {
        // Serialise the parameter immediately, because the caller may change it during the call.
        var body = RecordJson.WriteFunctionParameter(parameter ?? "");
        return Task.Run(() => PostAsync($"function/{functionName}", body));
    }

    public async Task<string?> TryCallFunctionAsync(string functionName, object? parameter = null)
    {
        try
        {
            return await CallFunctionAsync(functionName, parameter).ConfigureAwait(false);
        }
        catch (CallFailedException)
        {
            return null;
        }
    }

    public void Dispose() => http.Dispose();

    async Task<string> PostAsync(string path, string body)
    {
        var usedSession = Session;
        try
        {
            return await PostOnceAsync(path, body);
        }
        catch (CallFailedException error) when (
            error.Code == CallError.NotSignedIn && usedSession is not null && SignInAgain is not null
                && !path.StartsWith("call/SignIn"))
        {
            // Another call may have renewed the session already.
            if (Session == usedSession)
                await (sessionRenewal ??= RenewSessionAsync(SignInAgain));
        }
        return await PostOnceAsync(path, body);
    }

    async Task RenewSessionAsync(Func<Task> signInAgain)
    {
        try
        {
            await signInAgain();
        }
        finally
        {
            sessionRenewal = null;
        }
    }

    async Task<string> PostOnceAsync(string path, string body)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{address}/{path}");
        request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        if (Session != null)
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", Session.Ticket);
        try
        {
            using var response = await http.SendAsync(request);
            var text = await response.Content.ReadAsStringAsync();
            return response.IsSuccessStatusCode ? text : throw new CallFailedException(GetFailureFromReply(text));
        }
        catch (Exception error) when (error is HttpRequestException or TaskCanceledException)
        {
            throw new CallFailedException(ServerUnreachable);
        }
    }

    static TReply ReadReply<TReply>(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject<TReply>(text) ?? throw new CallFailedException(UnreadableReply);
        }
        catch (JsonException)
        {
            throw new CallFailedException(UnreadableReply);
        }
    }

    static CallFailure UnreadableReply => new(CallError.ServerError, "The server's answer cannot be read.");

    static CallFailure ServerUnreachable => new(CallError.ServerError, "The server cannot be reached.");

    static CallFailure GetFailureFromReply(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject<CallFailure>(text) ?? ServerUnreachable;
        }
        catch (JsonException)
        {
            // A proxy has replied because it could not reach the server.
            return ServerUnreachable;
        }
    }
}
