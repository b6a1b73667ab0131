namespace Korvu.Gameplay;

/// <summary>The fewer fighters a row has, the larger they are.</summary>
readonly record struct RowLayout(float FighterScale, float SlotWidth, float CenterX)
{
    // Beyond these ends are the heroes and the player's deck.
    const float LeftEnd = -6.05f, OpponentRightEnd = 4.45f, PlayerRightEnd = 5.05f;

    const float NormalScale = 1.42f, OpponentScaleFactor = 0.95f;
    const int MinCountForNormalScale = 4;
    const float ExtraScalePerMissingFighter = 0.03f;

    public static RowLayout Create(int fighterCount, bool isBottom, float unscaledFighterWidth)
    {
        var (rightEnd, scaleFactor) = isBottom ? (PlayerRightEnd, 1) : (OpponentRightEnd, OpponentScaleFactor);
        var maxScale = NormalScale + ExtraScalePerMissingFighter * MathF.Max(0, MinCountForNormalScale - fighterCount);
        var fighterScale = MathF.Min(
            maxScale * scaleFactor, (rightEnd - LeftEnd) / MathF.Max(1, fighterCount) / unscaledFighterWidth);
        var slotWidth = fighterScale * unscaledFighterWidth;
        return new(fighterScale, slotWidth, MathF.Min(0, rightEnd - fighterCount * slotWidth / 2));
    }
}
