namespace Korvu.Gameplay;

/// <summary>How large fighters are, and where they stand, when so many share a row. The fewer, the larger.</summary>
readonly record struct Row(float Size, float Gap, float Center)
{
    /// <summary>
    /// The opponent's row ends before his creature, the player's before his pile of cards; both begin behind the player's creature.
    /// </summary>
    const float Start = -6.05f, TheirEnd = 4.45f, OwnEnd = 5.05f;

    /// <summary>Whoever stands farther away is a little smaller.</summary>
    const float Large = 1.42f, Distance = 0.95f;

    /// <summary>Fewer than that become larger still.</summary>
    const int Few = 4;

    const float LargerForEachMissing = 0.03f;

    /// <param name="width">What a fighter of usual size needs.</param>
    public static Row Of(int count, bool isBottom, float width)
    {
        var (end, distance) = isBottom ? (OwnEnd, 1) : (TheirEnd, Distance);
        var largest = Large + LargerForEachMissing * MathF.Max(0, Few - count);
        var size = MathF.Min(largest * distance, (end - Start) / MathF.Max(1, count) / width);
        var gap = size * width;
        return new(size, gap, MathF.Min(0, end - count * gap / 2));
    }
}
