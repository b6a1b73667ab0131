namespace Korvu.Authoring.Sounds.Music;

/// <summary>A note in a score.</summary>
/// <param name="Beat">The start in beats.</param>
/// <param name="Length">The length in beats.</param>
/// <param name="Key">The MIDI key. Each semitone has its own, and 60 is the middle C.</param>
sealed record Note(double Beat, double Length, int Key)
{
    public bool Accent { get; init; }
    public bool Soft { get; init; }
    public bool SlidesFromBelow { get; init; }
    public bool HasGraceNote { get; init; }
    /// <summary>How much louder than usual the note is, in dB.</summary>
    public double LoudnessChange { get; init; }
}
