namespace Korvu.Authoring.Sounds.Music;

/// <summary>The part of one instrument in a score.</summary>
sealed class Part
{
    public required string Name;
    public required string InstrumentName;
    /// <summary>
    /// Each layer is saved as a file, so that the game can fade it in and out. Empty in scores without layers.
    /// </summary>
    public string LayerName = "";
    /// <summary>A "G" in the score is the first G from this MIDI key upwards.</summary>
    public int LowestKey = 60;
    public double LevelInDecibels;
    /// <summary>From -100 (left) to 100 (right).</summary>
    public double Pan;
    public double ReverbPercent = 20;
    /// <summary>How many milliseconds after their time in the score the notes start.</summary>
    public double Delay;
    public readonly List<Note> Notes = [];
}
