namespace Korvu.Authoring.Sounds.Music;

/// <summary>A note in a score.</summary>
/// <param name="Beat">The start in beats.</param>
/// <param name="Length">The length in beats.</param>
sealed record Tone(double Beat, double Length, int Key)
{
    public bool Accent { get; init; }
    public bool Soft { get; init; }
    public bool Slide { get; init; }
    public bool Grace { get; init; }
    /// <summary>The change of loudness for this part in this section, in dB.</summary>
    public double Dynamic { get; init; }
}
