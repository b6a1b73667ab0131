namespace Quorvell.Server;

public static class ServerUtilities
{
    /// <summary>The version of the running game, as its server knows it.</summary>
    public static readonly Version ClientVersion = new(CurrentBundleVersion.Version);
}
