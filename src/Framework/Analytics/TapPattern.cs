namespace Quorvell.Analytics;

/// <summary>
/// A secret sequence of taps on the left and the right half of the screen. The last tap must be held.
/// </summary>
sealed class TapPattern(params bool[] isLeft)
{
    const double LongestPause = 0.5, ShortestHold = 3;

    int matched;
    double lastTap;

    /// <summary>Processes the pointer of one frame. Returns true when the sequence is complete.</summary>
    public bool Follow(bool wentDown, bool isDown, bool isOnLeft, double now)
    {
        if (matched == isLeft.Length)
        {
            var isHeldLongEnough = isDown && now - lastTap > ShortestHold;
            if (!isDown || isHeldLongEnough)
                matched = 0;
            return isHeldLongEnough;
        }
        if (wentDown)
        {
            lastTap = now;
            matched = isOnLeft == isLeft[matched] ? matched + 1 : 0;
        }
        else if (now - lastTap > LongestPause)
        {
            matched = 0;
        }
        return false;
    }
}
