using System.Net.Http.Headers;
using System.Text;
using Korvu.Records;
using Korvu.Records.Calls;
using Newtonsoft.Json;

namespace Korvu.Server.Client;

/// <summary>The game's line to the server. After a sign-in, every call is made as the player who signed in.</summary>
public sealed class BackendConnection(HttpClient http, string address) : IDisposable
{
    private readonly string address = address.TrimEnd('/');

    public BackendConnection(string address) : this(new HttpClient(), address) { }

    public SignedIn? Session { get; set; }

    /// <summary>Fails with a <see cref="CallFailedException"/> when the server refuses.</summary>
    public async Task<TReply> CallAsync<TReply>(ICall<TReply> call)
    {
        using var response = await PostAsync($"call/{call.GetType().Name}", JsonConvert.SerializeObject(call));
        var text = await response.Content.ReadAsStringAsync();
        if (!response.IsSuccessStatusCode)
            throw new CallFailedException(ReadFailure(text));
        var reply = JsonConvert.DeserializeObject<TReply>(text)!;
        if (reply is SignedIn session)
            Session = session;
        return reply;
    }

    /// <summary>Runs a cloud function and returns its text, which may be empty; nothing when the call failed.</summary>
    public async Task<string?> RunFunctionAsync(string name, object? parameter = null)
    {
        using var response = await PostAsync($"function/{name}", RecordJson.WriteRequest(parameter ?? ""));
        return response.IsSuccessStatusCode ? await response.Content.ReadAsStringAsync() : null;
    }

    public void Dispose() => http.Dispose();

    private async Task<HttpResponseMessage> PostAsync(string path, string body)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{address}/{path}");
        request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        if (Session != null)
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", Session.Ticket);
        return await http.SendAsync(request);
    }

    // Something between the game and the server may answer in words of its own.
    private static CallFailure ReadFailure(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject<CallFailure>(text) ?? throw new JsonSerializationException();
        }
        catch (JsonException)
        {
            return new CallFailure(CallError.ServerError, "The server cannot be reached.");
        }
    }
}
