using System.Text;
using Quorvell.Data;

namespace Quorvell.Async;

/// <summary>
/// Sends an HTTP request and returns the reply as an object or as text. Currently unused: the game calls its server
/// with <c>BackendConnection</c>.
/// </summary>
public static class AsyncWebRequest
{
    public const int REQUEST_TIMEOUT_LIMIT = 15;

    static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(REQUEST_TIMEOUT_LIMIT) };
    static IJSONProcessor jsonProcessor = new JsonUtilityProcessor();

    public enum ServerRequestType { GET = 0, POST = 1, PUT = 2 }

    [AllowNull]
    public static IJSONProcessor JsonProcessor
    {
        get => jsonProcessor;
        set => jsonProcessor = value ?? new JsonUtilityProcessor();
    }

    /// <summary>The secret key for changing files on the server. Players do not have it.</summary>
    public static string? FileUpdateAccessKey { get; set; } =
        System.Environment.GetEnvironmentVariable("KORVU_FILE_UPDATE_KEY");

    public static AsyncResult<T> SendRequest<T>(ServerRequestType _type, string _url, string? _body = null) =>
        Handle<T>(CreateSendRequest(_type, _url, _body));

    /// <summary>Returns the default value if the request fails, and logs the reason.</summary>
    public static async Task<T?> SendRequestAsync<T>(ServerRequestType _type, string _url, string? _body = null) =>
        await ValueOrDefault<T>(CreateSendRequest(_type, _url, _body));

    public static AsyncResult<T> SendPostRequest<T>(string _url, IEnumerable<KeyValuePair<string, string>> _form) =>
        Handle<T>(CreateSendRequest(_url, _form));

    public static async Task<T?> SendPostRequestAsync<T>(string _url,
        IEnumerable<KeyValuePair<string, string>> _form) =>
        await ValueOrDefault<T>(CreateSendRequest(_url, _form));

    public static AsyncResult<T> UpdateFile<T>(string _url, IEnumerable<KeyValuePair<string, string>> _body) =>
        Handle<T>(WithAccessKey(CreateSendRequest(_url, _body)));

    public static async Task<T?> UpdateFileAsync<T>(string _url, IEnumerable<KeyValuePair<string, string>> _body) =>
        await ValueOrDefault<T>(WithAccessKey(CreateSendRequest(_url, _body)));

    /// <summary>Returns the text of the reply. Throws an exception if the request fails.</summary>
    internal static async Task<string> Fetch(HttpRequestMessage request)
    {
        var (reason, reply) = ("", "");
        try
        {
            using var response = await Client.SendAsync(request);
            reply = await response.Content.ReadAsStringAsync();
            if (response.IsSuccessStatusCode)
                return reply;
            reason = $"{(int)response.StatusCode} {response.ReasonPhrase}";
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            reason = error.Message;
        }
        throw new HttpRequestException($"Web request error ({request.RequestUri}):\n{reason} - {reply}");
    }

    static HttpRequestMessage CreateSendRequest(ServerRequestType _type, string _url, string? _body) => _type switch
    {
        ServerRequestType.GET => new(HttpMethod.Get, _url),
        ServerRequestType.POST => new(HttpMethod.Post, _url)
        {
            Content = new ByteArrayContent(Encoding.UTF8.GetBytes(_body
                ?? throw new ArgumentNullException(nameof(_body))))
            {
                Headers = { { "Content-Type", "application/json" } },
            },
        },
        ServerRequestType.PUT => new(HttpMethod.Put, _url) { Content = new StringContent(_body ?? "") },
        _ => throw new ArgumentException("Invalid Server Request Type", nameof(_type)),
    };

    static HttpRequestMessage CreateSendRequest(string url, IEnumerable<KeyValuePair<string, string>> form) =>
        new(HttpMethod.Post, url) { Content = new FormUrlEncodedContent(form) };

    static HttpRequestMessage WithAccessKey(HttpRequestMessage request)
    {
        request.Headers.Add("api", FileUpdateAccessKey
            ?? throw new InvalidOperationException("No access key for changing files has been set."));
        return request;
    }

    static AsyncResult<T> Handle<T>(HttpRequestMessage request)
    {
        var handle = new AsyncResult<T>();
        Process(request, handle).FireAndForget();
        return handle;
    }

    static Task<T?> ValueOrDefault<T>(HttpRequestMessage request) => Process<T>(request, null);

    static async Task<T?> Process<T>(HttpRequestMessage request, AsyncResult<T>? handle)
    {
        using (request)
        {
            T? value;
            try
            {
                var reply = await Fetch(request);
                value = typeof(T) == typeof(string) ? (T)(object)reply : JsonProcessor.DeserialiseObject<T>(reply);
            }
            catch (Exception error)
            {
                var text = error is HttpRequestException ? error.Message : error.ToString();
                QVLog.Error(text);
                handle?.FailWithError(text);
                return default;
            }
            handle?.Complete(value!);
            return value;
        }
    }
}
