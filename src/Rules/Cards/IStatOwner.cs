namespace Korvu.Gameplay;

/// <summary>The card or player that a stat belongs to. The rules react to a change of the stat here.</summary>
interface IStatOwner
{
    void OnStatChanged(Stat stat, int before, RuntimeCard? cause);
}
