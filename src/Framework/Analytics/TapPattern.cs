namespace Quorvell.Analytics;

/// <summary>
/// A secret sequence of taps on the left and the right half of the screen. The player must hold the last tap.
/// </summary>
sealed class TapPattern(params bool[] isLeft)
{
    const double MaxPause = 0.5, MinHold = 3;

    int matchedTaps;
    double lastTap;

    /// <summary>Processes the pointer of one frame. Returns true when the sequence is complete.</summary>
    public bool Update(bool wentDown, bool isDown, bool isOnLeft, double now)
    {
        if (matchedTaps == isLeft.Length)
        {
            var isHeldLongEnough = isDown && now - lastTap > MinHold;
            if (!isDown || isHeldLongEnough)
                matchedTaps = 0;
            return isHeldLongEnough;
        }
        if (wentDown)
        {
            lastTap = now;
            matchedTaps = isOnLeft == isLeft[matchedTaps] ? matchedTaps + 1 : 0;
        }
        else if (now - lastTap > MaxPause)
        {
            matchedTaps = 0;
        }
        return false;
    }
}
