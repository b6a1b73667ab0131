namespace Quorvell.Server;

public static class ServerUtilities
{
    /// <summary>The version of the running game, in a form that can be compared.</summary>
    public static readonly Version ClientVersion = new(CurrentBundleVersion.Version);
}
