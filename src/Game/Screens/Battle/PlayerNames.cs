namespace Korvu.Game.Screens.Battle;

/// <summary>Names as a match shows them.</summary>
static class PlayerNames
{
    /// <summary>What stands before the first "#". A name that begins with one is shown whole.</summary>
    public static string Short(string? name) => (name ?? "").IndexOf('#') is > 0 and var end ? name![..end] : name ?? "";
}
