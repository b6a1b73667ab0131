namespace Korvu.Gameplay;

/// <summary>A card or a player, which answers to changes of its numbers before anybody who only looks at them.</summary>
interface IStatOwner
{
    void OnStatChanged(Stat stat, int before, RuntimeCard? cause);
}
