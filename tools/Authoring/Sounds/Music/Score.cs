using System.Globalization;
using System.Text.RegularExpressions;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>A piece of music, read from a text with one column for each bar. content/README.md explains it.</summary>
sealed partial class Score
{
    public string Title = "";
    public double Tempo = 120, Swing = 50;
    public int Beats = 4, Bars;
    public readonly List<int> Scale = [];
    public readonly List<Part> Parts = [];
    /// <summary>The chord at each beat.</summary>
    public readonly List<Chord> Harmony = [];
    public readonly List<(string Name, int Bar)> Sections = [];

    public double Seconds => Bars * Beats * 60 / Tempo;

    public static Score Read(string path) => Parse(File.ReadAllText(path), path);

    public static Score Parse(string text, string path = "score")
    {
        var score = new Score();
        var sections = new Dictionary<string, (int Bars, Dictionary<string, string[]> Lines)>();
        var dynamics = new Dictionary<(string Section, string Part), double>();
        var order = Array.Empty<string>();
        var current = "";
        var number = 0;
        foreach (var raw in text.Split('\n'))
        {
            number++;
            var line = raw.Split("//")[0].Trim();
            if (line.Length == 0)
                continue;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                switch (words[0])
                {
                    case "title": score.Title = line[5..].Trim(); break;
                    case "tempo": score.Tempo = ParseNumber(words[1]); break;
                    case "beats": score.Beats = int.Parse(words[1]); break;
                    case "swing": score.Swing = ParseNumber(words[1]); break;
                    case "scale": score.Scale.AddRange(words.Skip(1).Select(ParsePitchClass)); break;
                    case "order": order = words[1..]; break;
                    case "part": score.Parts.Add(ReadPart(words)); break;
                    case "section": sections[current = words[1]] = (int.Parse(words[2]), []); break;
                    default:
                        var bars = line[line.IndexOfAny(['|', '='])..].Trim('|').Split('|').Select(bar => bar.Trim())
                            .ToArray();
                        for (var i = 1; i < bars.Length; i++)
                            if (bars[i] == "%")
                                bars[i] = bars[i - 1];
                        // A part may need more than one line.
                        var lines = sections[current].Lines;
                        if (words[1] is not ("|" or "="))
                            dynamics[(current, words[0])] = ParseNumber(words[1]);
                        lines[words[0]] = lines.TryGetValue(words[0], out var before) ? [.. before, .. bars] : bars;
                        break;
                }
            }
            catch (Exception fault)
            when (fault is FormatException or KeyNotFoundException or IndexOutOfRangeException or ArgumentException)
            {
                throw new FormatException($"{path}:{number}: {fault.Message}");
            }
        }

        foreach (var name in order)
        {
            var (bars, lines) = sections[name];
            score.Sections.Add((name, score.Bars));
            for (var bar = 0; bar < bars; bar++)
                score.Harmony.AddRange(Distribute(lines["chords"][bar % lines["chords"].Length].Split(
                    ' ', StringSplitOptions.RemoveEmptyEntries)
                    .Select(Chord.Parse).ToArray(), score.Beats));
            foreach (var (player, line) in lines.Where(line => line.Key != "chords"))
            {
                var part = score.Parts.Find(part => part.Name == player)
                    ?? throw new FormatException($"{path}: section {name}: there is no part {player}");
                // "= koto" plays what the koto plays, in this part's own range.
                var played = line[0].StartsWith('=') ? lines[line[0][1..].Trim()] : line;
                for (var bar = 0; bar < bars; bar++)
                    try
                    {
                        score.ReadBar(part, played[bar % played.Length], score.Bars + bar, dynamics.GetValueOrDefault(
                            (name, player)));
                    }
                    catch (FormatException fault)
                    {
                        throw new FormatException($"{path}: section {name}, {player}, bar {bar + 1}: {fault.Message}");
                    }
            }
            score.Bars += bars;
        }
        return score;
    }

    static Part ReadPart(string[] words)
    {
        var part = new Part { Name = words[1], Instrument = words[2] };
        for (var i = 3; i + 1 < words.Length; i += 2)
            switch (words[i])
            {
                case "from":
                    part.LowestKey =
                    ParsePitchClass(words[i + 1][..^1]) + 12 * (words[i + 1][^1] - '0' + 1); break;
                case "level": part.Level = ParseNumber(words[i + 1]); break;
                case "pan": part.Pan = ParseNumber(words[i + 1]); break;
                case "room": part.Reverb = ParseNumber(words[i + 1]); break;
                case "late": part.Delay = ParseNumber(words[i + 1]); break;
                case "layer": part.Layer = words[i + 1]; break;
                default: throw new FormatException($"a part has no '{words[i]}'");
            }
        return part;
    }

    static IEnumerable<T> Distribute<T>(T[] few, int count) =>
        Enumerable.Range(0, count).Select(i => few[i * few.Length / count]);

    void ReadBar(Part part, string text, int bar, double dynamic)
    {
        var first = part.Tones.Count;
        ReadSteps(part, text.Replace(
            "[", " [ ").Replace("]", " ] ").Split(' ', StringSplitOptions.RemoveEmptyEntries), bar * Beats, Beats);
        for (; dynamic != 0 && first < part.Tones.Count; first++)
            part.Tones[first] = part.Tones[first] with { Dynamic = dynamic };
    }

    /// <summary>
    /// Reads the steps of a bar. They share its time evenly, and a group in brackets shares one step.
    /// </summary>
    void ReadSteps(Part part, string[] tokens, double start, double length)
    {
        var steps = new List<string[]>();
        for (var i = 0; i < tokens.Length; i++)
        {
            if (tokens[i] != "[")
            {
                steps.Add([tokens[i]]);
                continue;
            }
            int depth = 1, from = i + 1;
            while (depth > 0)
                depth += tokens[++i] switch { "[" => 1, "]" => -1, _ => 0 };
            steps.Add(["[", .. tokens[from..i]]);
        }
        var step = length / steps.Count;
        for (var i = 0; i < steps.Count; i++)
            if (steps[i][0] == "[")
                ReadSteps(part, steps[i][1..], start + i * step, step);
            else
                ReadStep(part, steps[i][0], start + i * step, step);
    }

    void ReadStep(Part part, string token, double start, double length)
    {
        if (token == ".")
            return;
        if (token == "-")
        {
            for (var i = part.Tones.Count - 1;
                i >= 0 && Math.Abs(part.Tones[i].Beat + part.Tones[i].Length - start) < 1e-6;
                i--)
                part.Tones[i] = part.Tones[i] with { Length = part.Tones[i].Length + length };
            return;
        }
        foreach (var name in token.Split('+'))
            foreach (var key in FindKeys(part, name.Trim('!', '?', '/', '~'), Harmony[(int)(start + 1e-6)]))
                part.Tones.Add(new Tone(start, length, key)
                {
                    Accent = token.Contains('!'), Soft = token.Contains('?'), Slide = name.Contains('/'),
                    Grace = name.Contains('~'),
                });
    }

    static IEnumerable<int> FindKeys(Part part, string name, Chord chord)
    {
        var octaves = name.Count(c => c == '\'') - name.Count(c => c == ',');
        name = name.Trim('\'', ',');
        if (Instruments.FindHits(part.Instrument) is { } hits)
            return [hits.TryGetValue(name, out var hit)
                ? hit
                : throw new FormatException($"{part.Instrument} has no hit '{name}'")];
        int Place(int pitch) => part.LowestKey + ((pitch - part.LowestKey) % 12 + 12) % 12 + 12 * octaves;
        return name switch
        {
            "c" => FindChordKeys(chord, Place),
            "1" => [Place(chord.Bass)],
            "8" => [Place(chord.Bass) + 12],
            "3" or "5" or "7" or "9" => [Place(chord.GetDegree(name[0] - '0'))],
            _ => [Place(ParsePitchClass(name))],
        };
    }

    /// <summary>
    /// The tones of a chord, close together. If two of them are a semitone apart, the root is left to the bass.
    /// </summary>
    static IEnumerable<int> FindChordKeys(Chord chord, Func<int, int> place)
    {
        var keys = chord.Tones.TakeLast(4).Select(place).Order().ToList();
        return keys.Zip(keys.Skip(1)).Any(pair => pair.Second - pair.First == 1)
            ? keys.Where(key => (key - chord.Root) % 12 != 0)
            : keys;
    }

    static double ParseNumber(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    public static int ParsePitchClass(string name)
    {
        var match = NoteRegex().Match(name);
        if (!match.Success)
            throw new FormatException($"'{name}' is no note");
        return "C D EF G A B".IndexOf(name[0]) + match.Groups[1].Value switch { "#" => 1, "b" => -1, _ => 0 };
    }

    [GeneratedRegex("^[A-G]([#b]?)$")]
    private static partial Regex NoteRegex();
}
