/*
 * Sends HTTP requests through one shared client and turns the replies into objects. The public
 * methods come in pairs: one returns an AsyncResult at once, the other a task to await. Both build
 * an HttpRequestMessage and end in ExecuteRequest, which calls FetchText, converts the reply, logs
 * errors and disposes of the request. JsonProcessor and FileUpdateAccessKey are shared by all
 * calls, but only UpdateFile and UpdateFileAsync need the key.
 */
using System.Text;
using Quorvell.Data;

namespace Quorvell.Async;

/// <summary>Sends web requests. Called only by classes that are currently unused.</summary>
public static class AsyncWebRequest
{
    public const int REQUEST_TIMEOUT_LIMIT = 15;

    /// <summary>
    /// When the time limit runs out, SendAsync throws an OperationCanceledException, which
    /// FetchText reports as a failed request.
    /// </summary>
    static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(REQUEST_TIMEOUT_LIMIT) };
    static IJSONProcessor jsonProcessor = new JsonUtilityProcessor();

    public enum ServerRequestType { GET = 0, POST = 1, PUT = 2 }

    [AllowNull]
    public static IJSONProcessor JsonProcessor
    {
        get => jsonProcessor;
        // Null brings back the default processor, so the getter does not return null.
        set => jsonProcessor = value ?? new JsonUtilityProcessor();
    }

    public static string? FileUpdateAccessKey { get; set; } =
        System.Environment.GetEnvironmentVariable("KORVU_FILE_UPDATE_KEY");

    /// <summary>
    /// CreateRequest runs before the request is started, so a bad argument, such as POST without a
    /// body, throws straight at the caller here, but through the task in SendRequestAsync.
    /// </summary>
    public static AsyncResult<T> SendRequest<T>(ServerRequestType _type, string _url, string? _body = null) =>
        StartRequest<T>(CreateRequest(_type, _url, _body));

    /// <summary>Returns the default value if the request fails.</summary>
    public static async Task<T?> SendRequestAsync<T>(ServerRequestType _type, string _url, string? _body = null) =>
        await ExecuteRequest<T>(CreateRequest(_type, _url, _body));

    public static AsyncResult<T> SendPostRequest<T>(string _url, IEnumerable<KeyValuePair<string, string>> _form) =>
        StartRequest<T>(CreateFormRequest(_url, _form));

    public static async Task<T?> SendPostRequestAsync<T>(string _url,
        IEnumerable<KeyValuePair<string, string>> _form) =>
        await ExecuteRequest<T>(CreateFormRequest(_url, _form));

    public static AsyncResult<T> UpdateFile<T>(string _url, IEnumerable<KeyValuePair<string, string>> _body) =>
        StartRequest<T>(AddAccessKey(CreateFormRequest(_url, _body)));

    public static async Task<T?> UpdateFileAsync<T>(string _url, IEnumerable<KeyValuePair<string, string>> _body) =>
        await ExecuteRequest<T>(AddAccessKey(CreateFormRequest(_url, _body)));

    internal static async Task<string> FetchText(HttpRequestMessage request)
    {
        // The reply is declared outside the try block so that the error can quote what the server
        // sent, for example "404 Not Found - " followed by the body.
        var (failureReason, reply) = ("", "");
        try
        {
            using var response = await Client.SendAsync(request);
            reply = await response.Content.ReadAsStringAsync();
            if (response.IsSuccessStatusCode)
                return reply;
            failureReason = $"{(int)response.StatusCode} {response.ReasonPhrase}";
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            failureReason = error.Message;
        }
        throw new HttpRequestException($"Web request error ({request.RequestUri}):\n{failureReason} - {reply}");
    }

    static HttpRequestMessage CreateRequest(ServerRequestType _type, string _url, string? _body) => _type switch
    {
        ServerRequestType.GET => new(HttpMethod.Get, _url),
        ServerRequestType.POST => new(HttpMethod.Post, _url)
        {
            Content = new ByteArrayContent(Encoding.UTF8.GetBytes(_body
                ?? throw new ArgumentNullException(nameof(_body))))
            {
                // ByteArrayContent sets no content type itself, whereas StringContent would add a
                // charset to it.
                Headers = { { "Content-Type", "application/json" } },
            },
        },
        ServerRequestType.PUT => new(HttpMethod.Put, _url) { Content = new StringContent(_body ?? "") },
        _ => throw new ArgumentException("Invalid Server Request Type", nameof(_type)),
    };

    static HttpRequestMessage CreateFormRequest(string url, IEnumerable<KeyValuePair<string, string>> form) =>
        new(HttpMethod.Post, url) { Content = new FormUrlEncodedContent(form) };

    static HttpRequestMessage AddAccessKey(HttpRequestMessage request)
    {
        request.Headers.Add("api", FileUpdateAccessKey
            ?? throw new InvalidOperationException("No access key for changing files has been set."));
        return request;
    }

    static AsyncResult<T> StartRequest<T>(HttpRequestMessage request)
    {
        var result = new AsyncResult<T>();
        ExecuteRequest(request, result).FireAndForget();
        return result;
    }

    static async Task<T?> ExecuteRequest<T>(HttpRequestMessage request, AsyncResult<T>? result = null)
    {
        using (request)
        {
            T? value;
            try
            {
                var reply = await FetchText(request);
                // A caller that asks for a string gets the raw reply, even if it is JSON. The cast
                // through object is needed because the compiler does not know that T is string.
                value = typeof(T) == typeof(string) ? (T)(object)reply : JsonProcessor.DeserialiseObject<T>(reply);
            }
            catch (Exception error)
            {
                var message = error is HttpRequestException ? error.Message : error.ToString();
                QVLog.Error(message);
                // FailWithException would throw again from this handler, so only the message is
                // passed on.
                result?.FailWithError(message);
                return default;
            }
            // This stands outside the try block so that an exception from a listener is not
            // reported as a failed request.
            result?.Complete(value!);
            return value;
        }
    }
}
