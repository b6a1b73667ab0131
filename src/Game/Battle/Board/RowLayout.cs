namespace Korvu.Gameplay;

/// <summary>The size and spacing of the fighters in a row. The fewer fighters, the larger they are.</summary>
readonly record struct RowLayout(float Size, float Spacing, float CenterX)
{
    /// <summary>The left and right ends of the rows. The heroes and the player's deck are beside them.</summary>
    const float LeftEnd = -6.05f, OpponentRightEnd = 4.45f, PlayerRightEnd = 5.05f;

    /// <summary>The normal size of a fighter, and the factor by which the opponent's fighters are smaller.</summary>
    const float NormalSize = 1.42f, OpponentScale = 0.95f;

    /// <summary>If a row has fewer fighters than this, they are larger than normal.</summary>
    const int NormalCount = 4;

    const float SizePerMissingFighter = 0.03f;

    /// <param name="width">The width of a fighter of size 1.</param>
    public static RowLayout Create(int count, bool isBottom, float width)
    {
        var (rightEnd, scale) = isBottom ? (PlayerRightEnd, 1) : (OpponentRightEnd, OpponentScale);
        var maxSize = NormalSize + SizePerMissingFighter * MathF.Max(0, NormalCount - count);
        var size = MathF.Min(maxSize * scale, (rightEnd - LeftEnd) / MathF.Max(1, count) / width);
        var spacing = size * width;
        return new(size, spacing, MathF.Min(0, rightEnd - count * spacing / 2));
    }
}
