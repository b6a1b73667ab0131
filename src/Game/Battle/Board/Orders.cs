namespace Korvu.Gameplay;

/// <summary>What covers what on the battle screen, from the table up.</summary>
static class Orders
{
    public const int Ground = 0, Far = 10, Near = 30, Worn = 40, Numbers = 50, Effects = 60, Air = 90, Hand = 100, Lifted = 150, Arrow = 200;
}
