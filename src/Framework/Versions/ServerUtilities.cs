namespace Quorvell.Server;

public static class ServerUtilities
{
    /// <summary>The version of the running game, as it is sent to the server.</summary>
    public static readonly Version ClientVersion = new(CurrentBundleVersion.Version);
}
