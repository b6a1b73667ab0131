namespace Korvu.Game.Developer.Showroom;

/// <summary>
/// Marks a static method that builds an exhibit: one part of the game that opens on its own. For example,
/// `./run show badges` opens this one:
/// <code>[Exhibit("badges")] static void Badges(ExhibitRoom room) => room.Screen.AddBadge("3").Area.At(...);</code>
/// A method with a <see cref="RunningGame"/> as its parameter gets the whole game with a signed-in player. The panels
/// in <see cref="Startup.GamePanels.Standalone"/> open by their ids and need no method. An exhibit with the same name
/// replaces the panel.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ExhibitAttribute(string name) : Attribute
{
    public string Name => name;
}
