namespace Korvu.Authoring.Sounds.Music;

/// <summary>Finds notes in a score that do not sound good together.</summary>
static class HarmonyCheck
{
    static readonly string[] noteNames = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];
    static string GetNoteName(int key) => noteNames[key % 12] + (key / 12 - 1);

    public static IEnumerable<string> FindClashes(Score score)
    {
        // Percussion has no notes that could clash.
        var melodicParts = score.Parts.Where(part => Instruments.FindPercussionKeys(part.Instrument) == null).ToList();
        string DescribePosition(double beat)
        {
            var section = score.Sections.Last(section => section.FirstBar <= beat / score.BeatsPerBar);
            var bar = (int)(beat / score.BeatsPerBar) - section.FirstBar + 1;
            return $"{section.Name}, bar {bar}, beat {beat % score.BeatsPerBar + 1:0.##}";
        }

        // A note of at least one beat clashes if it is a semitone above a tone of the chord.
        foreach (var part in melodicParts)
            foreach (var note in part.Notes.Where(note => note.Length >= 1))
                for (var beat = (int)Math.Ceiling(note.Beat);
                    beat < note.Beat + note.Length && beat < score.Harmony.Count;
                    beat++)
                    if (score.Harmony[beat] is var chord && !chord.Contains(note.Key) && chord.Contains(note.Key - 1))
                    {
                        yield return $"{DescribePosition(beat)}: "
                            + $"{part.Name}'s {GetNoteName(note.Key)} fights {chord.Name}";
                        break;
                    }

        // Two notes clash if they are 1 or 13 semitones apart and sound together for at least one beat. If they start
        // together, half a beat is enough.
        for (var i = 0; i < melodicParts.Count; i++)
            for (var j = i; j < melodicParts.Count; j++)
                foreach (var a in melodicParts[i].Notes)
                    foreach (var b in melodicParts[j].Notes.Where(b =>
                        b.Beat < a.Beat + a.Length && a.Beat < b.Beat + b.Length))
                    {
                        var overlap = Math.Min(a.Beat + a.Length, b.Beat + b.Length) - Math.Max(a.Beat, b.Beat);
                        if (Math.Abs(a.Key - b.Key) is 1 or 13 && overlap >= (a.Beat == b.Beat ? 0.5 : 1)
                            && (i != j || a.Key < b.Key))
                            yield return $"{DescribePosition(Math.Max(a.Beat, b.Beat))}: "
                                + $"{melodicParts[i].Name}'s {GetNoteName(a.Key)} rubs against "
                                + $"{melodicParts[j].Name}'s {GetNoteName(b.Key)} for {overlap:0.##} beats";
                    }
    }
}
