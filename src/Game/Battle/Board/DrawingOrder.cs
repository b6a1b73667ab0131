namespace Korvu.Gameplay;

/// <summary>The drawing order on the battle screen. Objects with a higher value are on top.</summary>
static class DrawingOrder
{
    public const int Ground = 0, Decks = 5, OpponentRow = 10, PlayerRow = 30, KeywordEffects = 40, FighterNumbers = 50,
        Effects = 60, ArenaParticles = 90, Hand = 100,
        EnlargedCard = 150, Arrow = 200;
}
