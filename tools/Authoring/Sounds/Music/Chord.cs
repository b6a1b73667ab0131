/*
 * Turns a chord name into semitones and answers questions about its tones. Parse splits the name
 * into root, type and optional bass, then shifts the intervals of the type by the root. Tones are
 * not folded into one octave, so Contains compares them by remainder.
 */
using System.Text.RegularExpressions;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>A chord such as "Em7". Root, bass and tones are in semitones above C.</summary>
sealed partial record Chord(string Name, int Root, int Bass, int[] Tones)
{
    /// <summary>
    /// The order matters, because GetTone reads the second entry as the third and the fourth as the
    /// seventh. Each type also needs a 7 or 6, or asking for the fifth would throw.
    /// </summary>
    static readonly Dictionary<string, int[]> IntervalsByChordType = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11], ["9"] = [0, 4, 7, 10, 14], ["m9"] = [0, 3, 7, 10, 14], ["maj9"] = [0, 4, 7, 11, 14],
        ["add9"] = [0, 4, 7, 14],
        ["sus4"] = [0, 5, 7], ["sus2"] = [0, 2, 7], ["7sus4"] = [0, 5, 7, 10], ["5"] = [0, 7], ["dim"] = [0, 3, 6],
    };

    public static Chord Parse(string name)
    {
        var match = ChordRegex().Match(name);
        var (rootGroup, typeGroup, bassGroup) = (match.Groups[1], match.Groups[2], match.Groups[3]);
        if (!match.Success || !IntervalsByChordType.TryGetValue(typeGroup.Value, out var intervals))
            throw new FormatException($"'{name}' is no chord");
        // "Em7/D" gives root 4, bass 2 and tones 4, 7, 11 and 14.
        var root = Score.ParsePitchClass(rootGroup.Value);
        return new(name, root, bassGroup.Success ? Score.ParsePitchClass(bassGroup.Value) : root,
            intervals.Select(interval => root + interval).ToArray());
    }

    /// <summary>
    /// Returns the third, fifth, seventh or ninth. A missing seventh is replaced by the sixth or the root.
    /// </summary>
    public int GetTone(int degree) => degree switch
    {
        3 => Tones[1],
        5 => Tones.First(tone => tone - Root is 7 or 6),
        7 => Tones.Length > 3 && Tones[3] - Root < 12 ? Tones[3] : Root,
        _ => Root + 14,
    };

    /// <summary>
    /// Ignores octaves and counts the bass as a tone: for "C/D", key 62 belongs to the chord since
    /// 62 - 2 is a multiple of 12.
    /// </summary>
    public bool Contains(int midiKey) => Tones.Append(Bass).Any(tone => (midiKey - tone) % 12 == 0);

    /// <summary>
    /// Accepts any lowercase type; unknown ones are rejected by the lookup in Parse.
    /// </summary>
    [GeneratedRegex("^([A-G][#b]?)([a-z0-9]*)(?:/([A-G][#b]?))?$")]
    private static partial Regex ChordRegex();
}
