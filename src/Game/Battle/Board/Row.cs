namespace Korvu.Gameplay;

/// <summary>The size and the distance of the fighters in a row. The fewer there are, the larger they are.</summary>
readonly record struct Row(float Size, float Gap, float Center)
{
    /// <summary>The ends of the rows, which leave space for the creatures and for the player's deck.</summary>
    const float Start = -6.05f, TheirEnd = 4.45f, OwnEnd = 5.05f;

    /// <summary>Fighters in the opponent's row are slightly smaller.</summary>
    const float Large = 1.42f, Distance = 0.95f;

    /// <summary>With fewer fighters than this, they get even larger.</summary>
    const int Few = 4;

    const float LargerForEachMissing = 0.03f;

    /// <param name="width">The width of a fighter of normal size.</param>
    public static Row Of(int count, bool isBottom, float width)
    {
        var (end, distance) = isBottom ? (OwnEnd, 1) : (TheirEnd, Distance);
        var largest = Large + LargerForEachMissing * MathF.Max(0, Few - count);
        var size = MathF.Min(largest * distance, (end - Start) / MathF.Max(1, count) / width);
        var gap = size * width;
        return new(size, gap, MathF.Min(0, end - count * gap / 2));
    }
}
