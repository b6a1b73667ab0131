namespace Korvu.Authoring.Sounds.Music;

/// <summary>The part of one instrument in a score.</summary>
sealed class Part
{
    public required string Name;
    public required string InstrumentName;
    public string LayerName = "";
    /// <summary>A "G" in the score is the first G from this MIDI key upwards.</summary>
    public int LowestKey = 60;
    public double LevelInDecibels;
    /// <summary>From -100 (left) to 100 (right).</summary>
    public double Pan;
    public double ReverbPercent = 20;
    /// <summary>In milliseconds.</summary>
    public double Delay;
    public readonly List<Note> Notes = [];
}
