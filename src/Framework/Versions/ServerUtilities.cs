/*
 * Holds the game's version in comparable form, parsed from the text in CurrentBundleVersion.
 */
namespace Quorvell.Server;

public static class ServerUtilities
{
    public static readonly Version ClientVersion = new(CurrentBundleVersion.Version);
}
