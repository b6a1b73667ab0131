using Quorvell.Data;

namespace Quorvell.Utility;

/// <summary>Checks whether this machine is in a downloaded list of developers' machines. Currently unused.</summary>
public class DebugAdID
{
    static bool isDebugUser;

    public static string? Server { get; set; } = System.Environment.GetEnvironmentVariable("KORVU_DEBUG_DEVICES");

    public static bool IsDebugUser => isDebugUser;

    static string url => Server + "/Config/debugIDs.json";

    public static async Task<bool> SearchDebugUser()
    {
        var deviceId = World.Current.DeviceIdentity.UniqueIdentifier;
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, url);
            if (request.RequestUri is not { IsAbsoluteUri: true } address
                || address.Scheme != Uri.UriSchemeHttps && !address.IsLoopback)
                throw new InvalidOperationException("the list must come over a safe connection");
            var list = new JsonUtilityProcessor()
                .DeserialiseObject<IDClass>(await Async.AsyncWebRequest.FetchText(request));
            // Never log the identifiers: anybody who knows one can sign in as the player of that machine.
            QVLog.Log($"[Ad ID] {list?.identifiers?.Count}");
            return isDebugUser = list?.identifiers?.Contains(deviceId) == true;
        }
        catch (Exception error)
        {
            QVLog.Error("[Debug Lookup] failed to lookup identifer with error " + error.Message);
            return isDebugUser = false;
        }
    }
}

/// <summary>The downloaded list of developers' machines.</summary>
public class IDClass
{
    public List<string>? identifiers;
}
