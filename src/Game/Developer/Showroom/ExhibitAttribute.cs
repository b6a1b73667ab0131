namespace Korvu.Game.Developer.Showroom;

/// <summary>
/// Marks a static method that shows a part of the game on its own, with `./run show NAME`. The method takes an
/// <see cref="ExhibitWithoutServer"/>, or a <see cref="RunningGame"/> to get the whole game with a signed-in player.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ExhibitAttribute(string name) : Attribute
{
    public string Name => name;
}
