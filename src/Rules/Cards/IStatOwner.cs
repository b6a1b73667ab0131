namespace Korvu.Gameplay;

/// <summary>The card or player to which a stat belongs.</summary>
interface IStatOwner
{
    void OnStatChanged(Stat stat, int before, RuntimeCard? cause);
}
