namespace Korvu.Gameplay;

interface IStatOwner
{
    void OnStatChanged(Stat stat, int oldValue, RuntimeCard? cause);
}
