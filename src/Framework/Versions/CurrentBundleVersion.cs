namespace Quorvell;

/// <summary>The version of the game, as players see it.</summary>
public static class CurrentBundleVersion
{
    public static readonly string Version = "1.2.5";

    public static readonly string BuildDate = "2024-04-09";
}
