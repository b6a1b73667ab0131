namespace Korvu.Authoring.Sounds.Music;

/// <summary>A tone: when it starts and how long it lasts, in beats.</summary>
sealed record Tone(double Beat, double Length, int Key)
{
    public bool Accent { get; init; }
    public bool Soft { get; init; }
    public bool Slide { get; init; }
    public bool Grace { get; init; }
    /// <summary>How much softer or louder the section asks for, in dB.</summary>
    public double Dynamic { get; init; }
}
