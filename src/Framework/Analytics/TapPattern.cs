namespace Quorvell.Analytics;

/// <summary>A sequence of taps on the left and right half of the screen, the last of which is held.</summary>
sealed class TapPattern(params bool[] areTapsOnLeft)
{
    const double MaxPauseSeconds = 0.5, MinHoldSeconds = 3;

    int matchedTapCount;
    double lastTapTime;

    /// <summary>Must be called in each frame. Returns true when the sequence is complete.</summary>
    public bool Update(bool touchBegan, bool isTouching, bool isOnLeft, double now)
    {
        if (matchedTapCount == areTapsOnLeft.Length)
        {
            var isHeldLongEnough = isTouching && now - lastTapTime > MinHoldSeconds;
            if (!isTouching || isHeldLongEnough)
                matchedTapCount = 0;
            return isHeldLongEnough;
        }
        if (touchBegan)
        {
            lastTapTime = now;
            matchedTapCount = isOnLeft == areTapsOnLeft[matchedTapCount] ? matchedTapCount + 1 : 0;
        }
        else if (now - lastTapTime > MaxPauseSeconds)
        {
            matchedTapCount = 0;
        }
        return false;
    }
}
