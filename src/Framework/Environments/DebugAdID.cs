using Quorvell.Data;

namespace Quorvell.Utility;

/// <summary>
/// Checks whether this machine is in a list of developers' machines on a server. Currently unused: <c>BuildKind</c>
/// identifies builds for developers.
/// </summary>
public class DebugAdID
{
    static bool isDebugUser;

    /// <summary>
    /// The address of the server with the list, such as "https://example.org". There is none by default.
    /// </summary>
    public static string? Server { get; set; } = System.Environment.GetEnvironmentVariable("KORVU_DEBUG_DEVICES");

    /// <summary>The result of the last check.</summary>
    public static bool IsDebugUser => isDebugUser;

    static string url => Server + "/Config/debugIDs.json";

    /// <summary>Also returns false if the list cannot be read.</summary>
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
            // The identifiers are never logged, because anybody who knows one can sign in as its player.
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

/// <summary>The list on the server. Currently unused, like <see cref="DebugAdID"/>.</summary>
public class IDClass
{
    public List<string>? identifiers;
}
