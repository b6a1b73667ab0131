namespace Korvu.Authoring.Sounds.Music;

/// <summary>The part of one instrument in a score.</summary>
sealed class Part
{
    public required string Name;
    public required string Instrument;
    /// <summary>The music layer that contains the part. The game can play the first layer without the others.</summary>
    public string Layer = "";
    /// <summary>
    /// The MIDI key at which the part's range starts. A note in the score, such as "G", means the lowest G in this
    /// range.
    /// </summary>
    public int LowestKey = 60;
    /// <summary>The loudness in dB, compared with the leading part of the piece, which has 0.</summary>
    public double Level;
    /// <summary>The stereo position, from -100 (left) to 100 (right).</summary>
    public double Pan;
    /// <summary>The amount of echo in percent.</summary>
    public double Reverb = 20;
    /// <summary>How late all notes of the part start, in milliseconds.</summary>
    public double Delay;
    public readonly List<Note> Notes = [];
}
