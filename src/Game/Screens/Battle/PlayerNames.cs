namespace Korvu.Game.Screens.Battle;

/// <summary>Shortens the names of players for a match.</summary>
static class PlayerNames
{
    /// <summary>Returns the part before the first "#". A name that begins with "#" is returned unchanged.</summary>
    public static string Shorten(string? name) =>
        (name ?? "").IndexOf('#') is > 0 and var end ? name![..end] : name ?? "";
}
