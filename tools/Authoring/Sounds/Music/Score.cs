/*
 * Reads a score in two passes. Parse first collects the settings, the parts and the bars of each
 * section as text, and then walks through the sections in playing order, where it fills
 * ChordsByBeat and turns each bar into notes. ReadBar, ReadSteps and ReadStep divide a bar into
 * ever shorter steps, and FindKeys turns the name in a step into MIDI keys. The chords of a
 * section must be stored before its notes are read, because notes such as "3" or "c" depend on the
 * chord of their beat.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>A piece of music in the text format that content/README.md explains.</summary>
sealed partial class Score
{
    public string Title = "";
    public double BeatsPerMinute = 120;
    /// <summary>If a beat has two notes, the second note starts after this percentage of the beat.</summary>
    public double Swing = 50;
    /// <summary>
    /// BarCount grows while the score is parsed. Until a section is finished, it is the index of
    /// that section's first bar.
    /// </summary>
    public int BeatsPerBar = 4, BarCount;
    public readonly List<int> Scale = [];
    public readonly List<Part> Parts = [];
    /// <summary>
    /// Has one entry per beat, indexed by the beat's number from the beginning of the score.
    /// </summary>
    public readonly List<Chord> ChordsByBeat = [];
    public readonly List<(string Name, int FirstBar)> Sections = [];

    public double Seconds => BarCount * BeatsPerBar * 60 / BeatsPerMinute;

    public static Score Read(string path) => Parse(File.ReadAllText(path), path);

    /// <summary>
    /// Settings, parts and sections can come in any order, because they are only combined after the
    /// last line. Without an "order" line, the score stays empty.
    /// </summary>
    public static Score Parse(string text, string path = "score")
    {
        var score = new Score();
        var sections = new Dictionary<string, (int BarCount, Dictionary<string, string[]> BarsByPart)>();
        var gainsInDecibels = new Dictionary<(string Section, string Part), double>();
        var sectionOrder = Array.Empty<string>();
        var currentSection = "";
        var lineNumber = 0;
        foreach (var rawLine in text.Split('\n'))
        {
            lineNumber++;
            var line = rawLine.Split("//")[0].Trim();
            if (line.Length == 0)
                continue;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                switch (words[0])
                {
                    case "title": score.Title = line[5..].Trim(); break;
                    case "tempo": score.BeatsPerMinute = ParseNumber(words[1]); break;
                    case "beats": score.BeatsPerBar = int.Parse(words[1]); break;
                    case "swing": score.Swing = ParseNumber(words[1]); break;
                    case "scale": score.Scale.AddRange(words.Skip(1).Select(ParsePitchClass)); break;
                    case "order": sectionOrder = words[1..]; break;
                    case "part": score.Parts.Add(ReadPart(words)); break;
                    // The lines of bars that follow belong to this section. A later section with
                    // the same name replaces it.
                    case "section": sections[currentSection = words[1]] = (int.Parse(words[2]), []); break;
                    default:
                        // Any other first word is the name of a part, or "chords". Without a "|"
                        // or "=", the index is -1 and the slice throws, which is reported with the
                        // line number.
                        var bars = line[line.IndexOfAny(['|', '='])..].Trim('|').Split('|').Select(bar => bar.Trim())
                            .ToArray();
                        // Goes from left to right, so "C | % | %" becomes three equal bars. The
                        // first bar of a line has nothing to repeat.
                        for (var i = 1; i < bars.Length; i++)
                            if (bars[i] == "%")
                                bars[i] = bars[i - 1];
                        var partName = words[0];
                        var barsByPart = sections[currentSection].BarsByPart;
                        // A number between the name and the bars is the part's gain in this
                        // section. The first "|" or "=" needs a space after it, or it is read as
                        // such a number.
                        if (words[1] is not ("|" or "="))
                            gainsInDecibels[(currentSection, partName)] = ParseNumber(words[1]);
                        // Further lines of the same part in a section continue its bars.
                        barsByPart[partName] = barsByPart.TryGetValue(partName, out var earlierBars)
                            ? [.. earlierBars, .. bars]
                            : bars;
                        break;
                }
            }
            catch (Exception error)
            when (error is FormatException or KeyNotFoundException or IndexOutOfRangeException or ArgumentException)
            {
                throw new FormatException($"{path}:{lineNumber}: {error.Message}");
            }
        }

        // A section that is listed twice is read twice, and its notes are added again at the later
        // bars.
        foreach (var sectionName in sectionOrder)
        {
            var (barCount, barsByPart) = sections[sectionName];
            score.Sections.Add((sectionName, score.BarCount));
            for (var bar = 0; bar < barCount; bar++)
            {
                // Bars start over when fewer are written than the section has: 4 bars of chords
                // are played twice in a section of 8.
                var chords = barsByPart["chords"][bar % barsByPart["chords"].Length]
                    .Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Chord.Parse).ToArray();
                score.ChordsByBeat.AddRange(SpreadEvenly(chords, score.BeatsPerBar));
            }
            foreach (var (partName, writtenBars) in barsByPart.Where(entry => entry.Key != "chords"))
            {
                var part = score.Parts.Find(part => part.Name == partName)
                    ?? throw new FormatException($"{path}: section {sectionName}: there is no part {partName}");
                // A part with the text "= koto" plays the same notes as the koto, but in its own range.
                var playedBars = writtenBars[0].StartsWith('=')
                    ? barsByPart[writtenBars[0][1..].Trim()]
                    : writtenBars;
                // A "=" is followed only once, so the part it names must have its own written
                // bars.
                for (var bar = 0; bar < barCount; bar++)
                    try
                    {
                        score.ReadBar(part, playedBars[bar % playedBars.Length], score.BarCount + bar,
                            gainsInDecibels.GetValueOrDefault((sectionName, partName)));
                    }
                    catch (FormatException error)
                    {
                        throw new FormatException(
                            $"{path}: section {sectionName}, {partName}, bar {bar + 1}: {error.Message}");
                    }
            }
            // Must come after all parts, since their bars are counted from the old value.
            score.BarCount += barCount;
        }
        return score;
    }

    static Part ReadPart(string[] words)
    {
        var part = new Part { Name = words[1], InstrumentName = words[2] };
        for (var i = 3; i + 1 < words.Length; i += 2)
            switch (words[i])
            {
                case "from":
                    // "G3" becomes 7 + 12 * (3 + 1) = 55, and "C4" becomes 60. The octave is a
                    // single digit.
                    part.LowestKey = ParsePitchClass(words[i + 1][..^1]) + 12 * (words[i + 1][^1] - '0' + 1);
                    break;
                case "level": part.LevelInDecibels = ParseNumber(words[i + 1]); break;
                case "pan": part.Pan = ParseNumber(words[i + 1]); break;
                case "room": part.ReverbPercent = ParseNumber(words[i + 1]); break;
                case "late": part.Delay = ParseNumber(words[i + 1]); break;
                case "layer": part.LayerName = words[i + 1]; break;
                default: throw new FormatException($"a part has no '{words[i]}'");
            }
        return part;
    }

    /// <summary>
    /// The division rounds down, so two chords in four beats give the indexes 0, 0, 1, 1, and three
    /// give 0, 0, 1, 2.
    /// </summary>
    static IEnumerable<T> SpreadEvenly<T>(T[] items, int count) =>
        Enumerable.Range(0, count).Select(i => items[i * items.Length / count]);

    void ReadBar(Part part, string text, int barIndex, double gainInDecibels)
    {
        var firstNoteIndex = part.Notes.Count;
        var tokens = text.Replace("[", " [ ").Replace("]", " ] ").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        ReadSteps(part, tokens, barIndex * BeatsPerBar, BeatsPerBar);
        // Only the notes that this bar has added get the gain. Notes cannot be changed, so copies
        // replace them.
        for (var i = firstNoteIndex; gainInDecibels != 0 && i < part.Notes.Count; i++)
            part.Notes[i] = part.Notes[i] with { GainInDecibels = gainInDecibels };
    }

    /// <summary>
    /// All steps of a level are equally long. In a bar of 4 beats, "C [D E] F ." puts D on beat 1
    /// and E on beat 1.5, each half a beat long.
    /// </summary>
    void ReadSteps(Part part, string[] tokens, double startBeat, double lengthInBeats)
    {
        var steps = new List<string[]>();
        for (var i = 0; i < tokens.Length; i++)
        {
            if (tokens[i] != "[")
            {
                steps.Add([tokens[i]]);
                continue;
            }
            // Everything in a pair of brackets shares one step.
            int depth = 1, firstInBrackets = i + 1;
            // Counts nested brackets and ends with i on the matching "]", which must exist.
            while (depth > 0)
                depth += tokens[++i] switch { "[" => 1, "]" => -1, _ => 0 };
            // The "[" at the front marks the step as a group. It is removed before the group is
            // read by the same method.
            steps.Add(["[", .. tokens[firstInBrackets..i]]);
        }
        // An empty bar has no steps. The length is then infinite, but nothing uses it.
        var stepLength = lengthInBeats / steps.Count;
        for (var i = 0; i < steps.Count; i++)
            if (steps[i][0] == "[")
                ReadSteps(part, steps[i][1..], startBeat + i * stepLength, stepLength);
            else
                ReadStep(part, steps[i][0], startBeat + i * stepLength, stepLength);
    }

    void ReadStep(Part part, string token, double startBeat, double lengthInBeats)
    {
        // "." is a rest, and "-" prolongs all notes that end here.
        if (token == ".")
            return;
        if (token == "-")
        {
            // The newest notes are last, so the search stops at the first one that ends elsewhere.
            // After "C+E", both notes grow, even across a bar line, but after a rest nothing does.
            // The tolerance absorbs rounding errors of lengths such as thirds.
            for (var i = part.Notes.Count - 1;
                i >= 0 && Math.Abs(part.Notes[i].Beat + part.Notes[i].Length - startBeat) < 1e-6;
                i--)
                part.Notes[i] = part.Notes[i] with { Length = part.Notes[i].Length + lengthInBeats };
            return;
        }
        // In "C!+E/", the accent applies to both notes, but only E slides. The small addition to
        // the beat keeps 2.9999999 from finding the chord of beat 2 instead of 3.
        foreach (var noteText in token.Split('+'))
            foreach (var key in FindKeys(
                part, noteText.Trim('!', '?', '/', '~'), ChordsByBeat[(int)(startBeat + 1e-6)]))
                part.Notes.Add(new Note(startBeat, lengthInBeats, key)
                {
                    Accent = token.Contains('!'), Soft = token.Contains('?'), SlidesFromBelow = noteText.Contains('/'),
                    HasGraceNote = noteText.Contains('~'),
                });
    }

    static IEnumerable<int> FindKeys(Part part, string name, Chord chord)
    {
        // Each ' raises a note by an octave and each comma lowers it. Hits of percussion ignore
        // both.
        var octaveShift = name.Count(c => c == '\'') - name.Count(c => c == ',');
        name = name.Trim('\'', ',');
        if (Instruments.FindPercussionKeys(part.InstrumentName) is { } midiKeysByName)
            return [midiKeysByName.TryGetValue(name, out var midiKey)
                ? midiKey
                : throw new FormatException($"{part.InstrumentName} has no hit '{name}'")];
        // Finds the first key from LowestKey upwards with this pitch, then shifts it. From 55, a C
        // gives (0 - 55) % 12 = -7, then 5, and so key 60. The second modulo is needed because the
        // first can be negative.
        int ToMidiKey(int semitonesAboveC) =>
            part.LowestKey + ((semitonesAboveC - part.LowestKey) % 12 + 12) % 12 + 12 * octaveShift;
        // Case matters: "c" is the whole current chord, "C" is a note.
        return name switch
        {
            "c" => FindChordKeys(chord, ToMidiKey),
            "1" => [ToMidiKey(chord.Bass)],
            "8" => [ToMidiKey(chord.Bass) + 12],
            "3" or "5" or "7" or "9" => [ToMidiKey(chord.GetTone(name[0] - '0'))],
            _ => [ToMidiKey(ParsePitchClass(name))],
        };
    }

    static IEnumerable<int> FindChordKeys(Chord chord, Func<int, int> toMidiKey)
    {
        // Sorting puts neighbours side by side for the comparison below. With LowestKey 55, the
        // tones C, E, G and B become 55, 59, 60 and 64. As 59 and 60 are one semitone apart, the
        // root 60 is dropped.
        var keys = chord.Tones.TakeLast(4).Select(toMidiKey).Order().ToList();
        // All tones are moved into one octave, so the root of a major seventh chord can end up one semitone above the
        // seventh, which sounds harsh. The root is then left out, because the bass plays it anyway.
        return keys.Zip(keys.Skip(1)).Any(pair => pair.Second - pair.First == 1)
            ? keys.Where(key => (key - chord.Root) % 12 != 0)
            : keys;
    }

    /// <summary>
    /// Scores use a decimal point, whatever the language of the computer.
    /// </summary>
    static double ParseNumber(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Returns how many semitones a note is above C.</summary>
    public static int ParsePitchClass(string name)
    {
        var match = NoteRegex().Match(name);
        if (!match.Success)
            throw new FormatException($"'{name}' is no note");
        // The position in the text is the number of semitones, with spaces for the black keys: E
        // is 4, F is 5, "Bb" is 11 - 1 = 10. The result is not wrapped, so "Cb" gives -1 and "B#"
        // gives 12.
        return "C D EF G A B".IndexOf(name[0]) + match.Groups[1].Value switch { "#" => 1, "b" => -1, _ => 0 };
    }

    [GeneratedRegex("^[A-G]([#b]?)$")]
    private static partial Regex NoteRegex();
}
