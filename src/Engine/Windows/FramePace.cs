namespace Korvu.Engine.Windows;

/// <summary>
/// Notices a machine that cannot keep up, and forgives single long frames, such as those in which something loads. What was too much once
/// is tried again later, each time after a longer rest.
/// </summary>
sealed class FramePace
{
    const int Judged = 120;

    /// <summary>Thirty pictures in a second look better with smooth edges than sixty without.</summary>
    const float SlowFrame = 1 / 28f;

    int frames, slow, rest = 10 * Judged;
    bool affords = true;

    /// <summary>Counts a frame; false while most of them take too long, and for a while after that.</summary>
    public bool AffordsMore(float seconds)
    {
        frames++;
        if (seconds > SlowFrame)
            slow++;
        if (frames < (affords ? Judged : rest))
            return affords;
        var isSlow = slow > frames / 2;
        if (affords && isSlow)
            rest *= 2;
        affords = !isSlow;
        (frames, slow) = (0, 0);
        return affords;
    }
}
