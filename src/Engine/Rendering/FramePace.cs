namespace Korvu.Engine.Rendering;

/// <summary>Notices a machine that cannot keep up, and forgives single long frames, such as those in which something loads.</summary>
sealed class FramePace
{
    const int Judged = 120;

    int frames, slow;

    /// <summary>Counts a frame; true when most of the last ones took clearly longer than they should.</summary>
    public bool IsTooSlow(float seconds, int targetFrameRate)
    {
        frames++;
        if (seconds * targetFrameRate > 1.2f)
            slow++;
        if (frames < Judged)
            return false;
        var tooSlow = slow > Judged / 2;
        (frames, slow) = (0, 0);
        return tooSlow;
    }
}
