namespace Korvu.Gameplay;

/// <summary>The drawing order on the battle screen, starting with the table.</summary>
static class DrawingOrder
{
    public const int Ground = 0, OpponentRow = 10, PlayerRow = 30, KeywordEffects = 40, Numbers = 50,
        Effects = 60, Air = 90, Hand = 100,
        EnlargedCard = 150, Arrow = 200;
}
