namespace Korvu.Game.Developer.Showroom;

/// <summary>
/// Marks a static method that shows one part of the game on its own, in its different states. `./run show NAME` opens
/// it: <code>[Exhibit("badges")] static void Badges(ExhibitRoom room) => room.Screen.AddBadge("3").Area.At(...);</code>
/// A method with a <see cref="RunningGame"/> as its parameter gets the whole game with a signed-in player. The panels
/// of <see cref="Startup.GamePanels"/> need no method: each opens by its id, unless a method with that name fills it
/// with data.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ExhibitAttribute(string name) : Attribute
{
    public string Name => name;
}
