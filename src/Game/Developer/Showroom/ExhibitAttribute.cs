namespace Korvu.Game.Developer.Showroom;

/// <summary>
/// Marks a static method that sets up one visual piece in its states, to be opened by `./run show NAME`:
/// <code>[Exhibit("seals")] static void Seals(ExhibitRoom room) => room.Screen.AddSeal("3").Area.At(...);</code>
/// A method that takes a <see cref="RunningGame"/> shows what only a player has. Panels of
/// <see cref="Startup.GamePanels"/> need none: each opens by its id, unless a method of that name gives it something to
/// show.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ExhibitAttribute(string name) : Attribute
{
    public string Name => name;
}
