namespace Korvu.Authoring.Sounds.Music;

/// <summary>Reads a score as a strict teacher would, for composers who cannot hear it yet.</summary>
static class Harmony
{
    static readonly string[] names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];
    static string Name(int key) => names[key % 12] + (key / 12 - 1);

    public static IEnumerable<string> Faults(Score score)
    {
        var players = score.Parts.Where(part => Instruments.Hits(part.Instrument) == null).ToList();
        string Where(double beat) => $"{score.Sections.Last(section => section.Bar <= beat / score.Beats).Name}, bar {(int)(beat / score.Beats) - score.Sections.Last(section => section.Bar <= beat / score.Beats).Bar + 1}, beat {beat % score.Beats + 1:0.##}";

        // Sixths and ninths are colours; what lies a semitone above a tone of the chord fights it.
        foreach (var part in players)
            foreach (var tone in part.Tones.Where(tone => tone.Length >= 1))
                for (var beat = (int)Math.Ceiling(tone.Beat); beat < tone.Beat + tone.Length && beat < score.Harmony.Count; beat++)
                    if (score.Harmony[beat] is var chord && !chord.Has(tone.Key) && chord.Has(tone.Key - 1))
                    {
                        yield return $"{Where(beat)}: {part.Name}'s {Name(tone.Key)} fights {chord.Name}";
                        break;
                    }

        // A semitone between two voices rubs; so does the ninth above a lower voice. The major seventh is a colour.
        for (var i = 0; i < players.Count; i++)
            for (var j = i; j < players.Count; j++)
                foreach (var a in players[i].Tones)
                    foreach (var b in players[j].Tones.Where(b => b.Beat < a.Beat + a.Length && a.Beat < b.Beat + b.Length))
                    {
                        var together = Math.Min(a.Beat + a.Length, b.Beat + b.Length) - Math.Max(a.Beat, b.Beat);
                        if (Math.Abs(a.Key - b.Key) is 1 or 13 && together >= (a.Beat == b.Beat ? 0.5 : 1) && (i != j || a.Key < b.Key))
                            yield return $"{Where(Math.Max(a.Beat, b.Beat))}: {players[i].Name}'s {Name(a.Key)} rubs against {players[j].Name}'s {Name(b.Key)} for {together:0.##} beats";
                    }
    }
}
