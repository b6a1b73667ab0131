namespace Korvu.Authoring.Sounds.Music;

/// <summary>An instrument in a score, and its place in the room.</summary>
sealed class Part
{
    public required string Name;
    public required string Instrument;
    public string Layer = "";
    /// <summary>The lowest key. A note name stands for the first such note from here upwards.</summary>
    public int From = 60;
    /// <summary>The loudness compared with the leading part, in LU.</summary>
    public double Level;
    /// <summary>The place from left (-100) to right (100).</summary>
    public double Pan;
    /// <summary>How much echo there is, in percent.</summary>
    public double Room = 20;
    /// <summary>How far the part plays behind the beat, in milliseconds.</summary>
    public double Late;
    public readonly List<Tone> Tones = [];
}
