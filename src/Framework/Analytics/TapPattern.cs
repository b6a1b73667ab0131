namespace Quorvell.Analytics;

/// <summary>
/// A secret sequence of taps on the left and the right half of the screen. The last tap must be held.
/// </summary>
sealed class TapPattern(params bool[] expectsLeft)
{
    const double MaxPause = 0.5, MinHold = 3;

    int matchedTapCount;
    double lastTapTime;

    /// <summary>Must be called in each frame. Returns true when the sequence is complete.</summary>
    public bool Update(bool touchBegan, bool isTouching, bool isOnLeft, double now)
    {
        if (matchedTapCount == expectsLeft.Length)
        {
            var isHeldLongEnough = isTouching && now - lastTapTime > MinHold;
            if (!isTouching || isHeldLongEnough)
                matchedTapCount = 0;
            return isHeldLongEnough;
        }
        if (touchBegan)
        {
            lastTapTime = now;
            matchedTapCount = isOnLeft == expectsLeft[matchedTapCount] ? matchedTapCount + 1 : 0;
        }
        else if (now - lastTapTime > MaxPause)
        {
            matchedTapCount = 0;
        }
        return false;
    }
}
