namespace Korvu.Authoring.Sounds.Music;

/// <summary>The part of one instrument in a score.</summary>
sealed class Part
{
    public required string Name;
    public required string Instrument;
    public string Layer = "";
    /// <summary>The lowest key of the part. A note name means the first such note from here upwards.</summary>
    public int LowestKey = 60;
    /// <summary>The loudness compared with the leading part, in LU.</summary>
    public double Level;
    /// <summary>The position from left (-100) to right (100).</summary>
    public double Pan;
    /// <summary>The amount of echo in percent.</summary>
    public double Reverb = 20;
    /// <summary>How late all notes of the part start, in milliseconds.</summary>
    public double Delay;
    public readonly List<Tone> Tones = [];
}
