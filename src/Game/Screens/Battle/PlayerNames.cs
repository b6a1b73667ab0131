namespace Korvu.Game.Screens.Battle;

static class PlayerNames
{
    /// <summary>Removes the number from a name such as "Nala#12".</summary>
    public static string Shorten(string? name) =>
        (name ?? "").IndexOf('#') is > 0 and var hashIndex ? name![..hashIndex] : name ?? "";
}
