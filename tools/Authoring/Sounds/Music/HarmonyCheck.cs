/*
 * Searches a score for harsh semitones and describes each with its section, bar and beat.
 * FindClashes first holds long notes against the chords, then compares the notes of the melodic
 * parts with each other. It is an iterator, so the search runs only while a caller enumerates the
 * result.
 */
namespace Korvu.Authoring.Sounds.Music;

static class HarmonyCheck
{
    static readonly string[] noteNames = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];
    /// <summary>
    /// Key 60 becomes C4. Keys must not be negative.
    /// </summary>
    static string GetNoteName(int key) => noteNames[key % 12] + (key / 12 - 1);

    public static IEnumerable<string> FindClashes(Score score)
    {
        // Percussion keys select instruments rather than pitches, so such parts have no harmony to
        // check.
        var melodicParts =
            score.Parts.Where(part => Instruments.FindPercussionKeys(part.InstrumentName) == null).ToList();
        string DescribePosition(double beat)
        {
            // Takes the last section that has begun, which needs sections in ascending order and
            // one that starts at bar 0. With 4 beats per bar and a section from bar 8, beat 38.5
            // is its bar 2, beat 3.5.
            var section = score.Sections.Last(section => section.FirstBar <= beat / score.BeatsPerBar);
            var bar = (int)(beat / score.BeatsPerBar) - section.FirstBar + 1;
            return $"{section.Name}, bar {bar}, beat {beat % score.BeatsPerBar + 1:0.##}";
        }

        // A note of at least one beat clashes with a chord that lacks this note but contains the one a semitone lower.
        foreach (var part in melodicParts)
            foreach (var note in part.Notes.Where(note => note.Length >= 1))
                for (var beat = (int)Math.Ceiling(note.Beat);
                    beat < note.Beat + note.Length && beat < score.ChordsByBeat.Count;
                    beat++)
                    if (score.ChordsByBeat[beat] is var chord && !chord.Contains(note.Key)
                        && chord.Contains(note.Key - 1))
                    {
                        // An F over Em7 is reported, for example: the chord lacks F but contains
                        // E.
                        yield return $"{DescribePosition(beat)}: "
                            + $"{part.Name}'s {GetNoteName(note.Key)} fights {chord.Name}";
                        // One report per note is enough, even if it is held over several clashing
                        // beats.
                        break;
                    }

        // Two notes clash if they are 1 or 13 semitones apart and sound together for at least one beat. If they start
        // together, half a beat is enough.
        for (var i = 0; i < melodicParts.Count; i++)
            for (var j = i; j < melodicParts.Count; j++)
                foreach (var note1 in melodicParts[i].Notes)
                    foreach (var note2 in melodicParts[j].Notes.Where(note2 =>
                        note2.Beat < note1.Beat + note1.Length && note1.Beat < note2.Beat + note2.Length))
                    {
                        // Always positive here, as the filter above keeps only notes that overlap.
                        // Notes at beat 0 for 2 beats and at 1.5 for 1 beat share 0.5, too little
                        // for a clash because they start apart.
                        var overlap = Math.Min(note1.Beat + note1.Length, note2.Beat + note2.Length)
                            - Math.Max(note1.Beat, note2.Beat);
                        // Within one part, the loops meet each pair of notes twice. Requiring the
                        // lower note first reports it once.
                        if (Math.Abs(note1.Key - note2.Key) is 1 or 13
                            && overlap >= (note1.Beat == note2.Beat ? 0.5 : 1)
                            && (i != j || note1.Key < note2.Key))
                            yield return $"{DescribePosition(Math.Max(note1.Beat, note2.Beat))}: "
                                + $"{melodicParts[i].Name}'s {GetNoteName(note1.Key)} rubs against "
                                + $"{melodicParts[j].Name}'s {GetNoteName(note2.Key)} for {overlap:0.##} beats";
                    }
    }
}
