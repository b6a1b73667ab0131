namespace Korvu.Authoring.Sounds.Music;

/// <summary>A tone in a score. Its start and its length count in beats.</summary>
sealed record Tone(double Beat, double Length, int Key)
{
    public bool Accent { get; init; }
    public bool Soft { get; init; }
    public bool Slide { get; init; }
    public bool Grace { get; init; }
    /// <summary>How much louder or softer the section is played, in dB.</summary>
    public double Dynamic { get; init; }
}
