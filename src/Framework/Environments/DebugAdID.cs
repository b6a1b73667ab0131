using Quorvell.Data;

namespace Quorvell.Utility;

/// <summary>
/// Knows whether this game runs on a machine of its developers: they keep a list of them on a server.
/// Idle: <c>BuildKind</c> knows builds for developers.
/// </summary>
public class DebugAdID
{
    static bool isDebugUser;

    /// <summary>The server with the list, such as "https://example.org"; none by default.</summary>
    public static string? Server { get; set; } = System.Environment.GetEnvironmentVariable("KORVU_DEBUG_DEVICES");

    /// <summary>The answer of the last search.</summary>
    public static bool IsDebugUser => isDebugUser;

    static string url => Server + "/Config/debugIDs.json";

    /// <summary>Counts every failure as a no.</summary>
    public static async Task<bool> SearchDebugUser()
    {
        var device = World.Current.Device.UniqueIdentifier;
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, url);
            if (request.RequestUri is not { IsAbsoluteUri: true } address
                || address.Scheme != Uri.UriSchemeHttps && !address.IsLoopback)
                throw new InvalidOperationException("the list must come over a safe connection");
            var list = new JsonUtilityProcessor()
                .DeserialiseObject<IDClass>(await Async.AsyncWebRequest.Fetch(request));
            // Whoever knows an identifier can sign in as its player, so that the log gets none.
            QVLog.Log($"[Ad ID] {list?.identifiers?.Count}");
            return isDebugUser = list?.identifiers?.Contains(device) == true;
        }
        catch (Exception error)
        {
            QVLog.Error("[Debug Lookup] failed to lookup identifer with error " + error.Message);
            return isDebugUser = false;
        }
    }
}

public class IDClass
{
    public List<string>? identifiers;
}
