namespace Korvu.Authoring.Sounds.Music;

/// <summary>Who plays, and where they sit.</summary>
sealed class Part
{
    public required string Name;
    public required string Instrument;
    public string Layer = "";
    /// <summary>Every note name means the first such note from here upwards.</summary>
    public int From = 60;
    /// <summary>Loudness against the lead, in LU.</summary>
    public double Level;
    /// <summary>-100 is left, 100 is right.</summary>
    public double Pan;
    /// <summary>How much of the room is heard, in percent.</summary>
    public double Room = 20;
    /// <summary>Milliseconds behind the beat.</summary>
    public double Late;
    public readonly List<Tone> Tones = [];
}
