namespace Korvu.Gameplay;

/// <summary>The drawing order on the battle screen, starting with the table.</summary>
static class Orders
{
    public const int Ground = 0, Far = 10, Near = 30, Worn = 40, Numbers = 50, Effects = 60, Air = 90, Hand = 100,
        Lifted = 150, Arrow = 200;
}
