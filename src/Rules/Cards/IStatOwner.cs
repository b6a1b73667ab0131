namespace Korvu.Gameplay;

/// <summary>The card or player that a stat belongs to. It lets the rules react when the stat changes.</summary>
interface IStatOwner
{
    void OnStatChanged(Stat stat, int before, RuntimeCard? cause);
}
