using System.Net.Http.Headers;
using System.Text;
using Korvu.Records;
using Korvu.Records.Calls;
using Newtonsoft.Json;

namespace Korvu.Realtime;

/// <summary>
/// Calls the server over HTTP. After a sign-in, all calls are made for that player. The calls run on other threads,
/// so that the game's main thread never waits.
/// </summary>
public sealed class BackendConnection(HttpClient http, string address) : IDisposable
{
    // Some calls take a few seconds, because they wait for the opponent.
    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(20);

    readonly string address = address.TrimEnd('/');
    Task? sessionRenewal;

    public BackendConnection(string address) : this(new HttpClient { Timeout = Timeout }, address) { }

    public SignedIn? Session { get; set; }

    /// <summary>Signs the same player in again after his session has expired. Can be called on any thread.</summary>
    public Func<Task>? SignInAgain { get; set; }

    /// <summary>Returns a connection to the same server on which nobody is signed in yet.</summary>
    public BackendConnection CreateForAnotherPlayer() => new(http, address);

    /// <summary>
    /// Throws a <see cref="CallFailedException"/> if the server refuses the call or cannot be reached.
    /// </summary>
    public Task<TReply> CallAsync<TReply>(ICall<TReply> call) => Task.Run(async () =>
    {
        var reply = Read<TReply>(await PostAsync($"call/{call.GetType().Name}", CallJson.Write(call)));
        if (reply is SignedIn session)
            Session = session;
        return reply;
    });

    /// <summary>
    /// Runs a function of the server and returns its answer, which may be empty. Throws like <see cref="CallAsync"/>.
    /// </summary>
    public Task<string> CallFunctionAsync(string name, object? parameter = null)
    {
        // Serialise the parameter immediately, because the caller may change it during the call.
        var body = RecordJson.WriteRequest(parameter ?? "");
        return Task.Run(() => PostAsync($"function/{name}", body));
    }

    /// <summary>Like <see cref="CallFunctionAsync"/>, but returns null if the call fails.</summary>
    public async Task<string?> TryCallFunctionAsync(string name, object? parameter = null)
    {
        try
        {
            return await CallFunctionAsync(name, parameter).ConfigureAwait(false);
        }
        catch (CallFailedException)
        {
            return null;
        }
    }

    public void Dispose() => http.Dispose();

    async Task<string> PostAsync(string path, string body)
    {
        var session = Session;
        try
        {
            return await SendAsync(path, body);
        }
        catch (CallFailedException error) when (
            error.Code == CallError.NotSignedIn && session is not null && SignInAgain is not null
                && !path.StartsWith("call/SignIn"))
        {
            // If several calls fail at the same time, the player is signed in only once.
            if (Session == session)
                await (sessionRenewal ??= RenewSessionAsync(SignInAgain));
        }
        return await SendAsync(path, body);
    }

    async Task RenewSessionAsync(Func<Task> signIn)
    {
        try
        {
            await signIn();
        }
        finally
        {
            sessionRenewal = null;
        }
    }

    async Task<string> SendAsync(string path, string body)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{address}/{path}");
        request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        if (Session != null)
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", Session.Ticket);
        try
        {
            using var response = await http.SendAsync(request);
            var text = await response.Content.ReadAsStringAsync();
            return response.IsSuccessStatusCode ? text : throw new CallFailedException(ReadFailure(text));
        }
        catch (Exception error) when (error is HttpRequestException or TaskCanceledException)
        {
            throw new CallFailedException(ServerUnreachable);
        }
    }

    static TReply Read<TReply>(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject<TReply>(text) ?? throw new CallFailedException(UnreadableAnswer);
        }
        catch (JsonException)
        {
            throw new CallFailedException(UnreadableAnswer);
        }
    }

    static CallFailure UnreadableAnswer => new(CallError.ServerError, "The server's answer cannot be read.");

    static CallFailure ServerUnreachable => new(CallError.ServerError, "The server cannot be reached.");

    static CallFailure ReadFailure(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject<CallFailure>(text) ?? ServerUnreachable;
        }
        catch (JsonException)
        {
            // The answer comes from a proxy between the game and the server.
            return ServerUnreachable;
        }
    }
}
