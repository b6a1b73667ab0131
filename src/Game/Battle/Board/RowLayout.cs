namespace Korvu.Gameplay;

/// <summary>The size and the distance of the fighters in a row. The fewer there are, the larger they are.</summary>
readonly record struct RowLayout(float Size, float Gap, float Center)
{
    /// <summary>The ends of the rows. They leave space for the heroes and for the player's deck.</summary>
    const float Start = -6.05f, OpponentEnd = 4.45f, PlayerEnd = 5.05f;

    /// <summary>The size of a fighter, and the factor by which the opponent's fighters are smaller.</summary>
    const float NormalSize = 1.42f, OpponentScale = 0.95f;

    /// <summary>If there are fewer fighters than this, they are even larger.</summary>
    const int NormalCount = 4;

    const float SizePerMissingFighter = 0.03f;

    /// <param name="width">The width of a fighter of normal size.</param>
    public static RowLayout Create(int count, bool isBottom, float width)
    {
        var (end, scale) = isBottom ? (PlayerEnd, 1) : (OpponentEnd, OpponentScale);
        var maxSize = NormalSize + SizePerMissingFighter * MathF.Max(0, NormalCount - count);
        var size = MathF.Min(maxSize * scale, (end - Start) / MathF.Max(1, count) / width);
        var gap = size * width;
        return new(size, gap, MathF.Min(0, end - count * gap / 2));
    }
}
