namespace Korvu.Authoring.Sounds.Music;

/// <param name="Beat">The start, in beats from the beginning of the score.</param>
/// <param name="Key">The number of the MIDI key. 60 is the middle C.</param>
sealed record Note(double Beat, double Length, int Key)
{
    public bool Accent { get; init; }
    public bool Soft { get; init; }
    public bool SlidesFromBelow { get; init; }
    public bool HasGraceNote { get; init; }
    public double GainInDecibels { get; init; }
}
