namespace Korvu.Authoring.Sounds.Music;

/// <summary>The part of one instrument in a score.</summary>
sealed class Part
{
    public required string Name;
    public required string Instrument;
    /// <summary>The music layer that contains the part. The game can play the first layer without the others.</summary>
    public string Layer = "";
    /// <summary>The MIDI key at which the part's range starts. "G" means the first G from there upwards.</summary>
    public int LowestKey = 60;
    /// <summary>How much louder the part is than the leading one, in dB.</summary>
    public double Level;
    /// <summary>The stereo position, from -100 (left) to 100 (right).</summary>
    public double Pan;
    /// <summary>The amount of echo in percent.</summary>
    public double Reverb = 20;
    /// <summary>How late all notes of the part start, in milliseconds.</summary>
    public double Delay;
    public readonly List<Note> Notes = [];
}
