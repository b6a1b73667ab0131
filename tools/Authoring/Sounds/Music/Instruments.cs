/*
 * Holds the two tables that turn the instrument names of a score into sounds. ScoreRenderer looks
 * up a part's name in Presets to time its notes, while Score asks FindPercussionKeys how to read
 * the text of the part: as hits if it returns a table, as pitches if it returns null. The renderer
 * asks the same question to decide how chords and note forces are shaped. Both tables are shared
 * and read from several threads during rendering, so they must not change once rendering has
 * begun.
 */
namespace Korvu.Authoring.Sounds.Music;

/// <summary>
/// A pitched instrument needs an entry in Presets alone. A percussion instrument needs one in both
/// tables under the same name, or the letters of its hits are read as note names. Names must not
/// contain spaces, because Score splits its lines at them.
/// </summary>
static class Instruments
{
    /// <summary>A sound of the synthesiser. Bank and program are its MIDI numbers.</summary>
    /// <param name="Attack">Milliseconds until a note can be heard.</param>
    /// <param name="TrebleDecibels">How much frequencies above 5 kHz are amplified, in dB.</param>
    public sealed record InstrumentPreset(
        int Bank, int Program, double Attack = 0, double LowCutHertz = 120, double TrebleDecibels = 0);

    /// <summary>
    /// Attack does more than its unit suggests. The renderer starts each note that many
    /// milliseconds early, so "strings" begin 70 ms before the beat and are heard on it. This must
    /// fit into the lead-in of 250 ms. Any value above 0 also marks the instrument as sustained: it
    /// gets swells and vibrato, and the notes of its chords start together instead of 11 ms apart.
    /// Several percussion names share bank 128 and program 0 and differ only in their filter values
    /// and in the keys their letters stand for.
    /// </summary>
    public static readonly Dictionary<string, InstrumentPreset> Presets = new()
    {
        ["koto"] = new(0, 107, LowCutHertz: 140),
        ["taisho-koto"] = new(8, 107, LowCutHertz: 180),
        ["shamisen"] = new(0, 106, LowCutHertz: 180),
        ["flute"] = new(0, 73, Attack: 20, LowCutHertz: 220),
        ["piccolo"] = new(0, 72, Attack: 20, LowCutHertz: 400),
        ["shakuhachi"] = new(0, 77, Attack: 25, LowCutHertz: 220),
        ["whistle"] = new(0, 78, Attack: 15, LowCutHertz: 300),
        ["fiddle"] = new(0, 110, Attack: 20, LowCutHertz: 180),
        ["strings"] = new(0, 49, Attack: 70, LowCutHertz: 160, TrebleDecibels: -2),
        ["quick-strings"] = new(0, 48, Attack: 35, LowCutHertz: 90),
        ["celli"] = new(40, 49, Attack: 70, LowCutHertz: 90),
        ["low-strings"] = new(40, 48, Attack: 35, LowCutHertz: 60),
        ["pizzicato"] = new(0, 45, LowCutHertz: 120),
        ["harp"] = new(0, 46),
        ["guitar"] = new(0, 24, LowCutHertz: 110),
        ["marimba"] = new(0, 12, LowCutHertz: 110),
        ["vibraphone"] = new(0, 11),
        ["glockenspiel"] = new(0, 9, LowCutHertz: 400, TrebleDecibels: -3),
        ["celesta"] = new(0, 8, LowCutHertz: 200, TrebleDecibels: 3),
        ["xylophone"] = new(0, 13, LowCutHertz: 200),
        ["dulcimer"] = new(0, 15, LowCutHertz: 150),
        ["music-box"] = new(0, 10, LowCutHertz: 250, TrebleDecibels: 3),
        ["kalimba"] = new(0, 108, LowCutHertz: 150, TrebleDecibels: 5),
        ["steel-drums"] = new(0, 114, LowCutHertz: 180, TrebleDecibels: -2),
        ["banjo"] = new(0, 105, LowCutHertz: 160),
        ["sitar"] = new(0, 104, LowCutHertz: 130, TrebleDecibels: -2),
        ["clarinet"] = new(0, 71, Attack: 20, LowCutHertz: 130),
        ["bassoon"] = new(0, 70, Attack: 20, LowCutHertz: 60),
        ["oboe"] = new(0, 68, Attack: 20, LowCutHertz: 200),
        ["ocarina"] = new(0, 79, Attack: 20, LowCutHertz: 250, TrebleDecibels: 4),
        ["pan-flute"] = new(0, 75, Attack: 25, LowCutHertz: 200),
        ["accordion"] = new(0, 21, Attack: 15, LowCutHertz: 130, TrebleDecibels: -2),
        ["harmonica"] = new(0, 22, Attack: 15, LowCutHertz: 200, TrebleDecibels: -2),
        ["tuba"] = new(0, 58, Attack: 15, LowCutHertz: 38),
        ["trombones"] = new(0, 57, Attack: 15, LowCutHertz: 80),
        ["tremolo"] = new(0, 44, Attack: 40, LowCutHertz: 120, TrebleDecibels: -2),
        ["choir"] = new(0, 52, Attack: 70, LowCutHertz: 150, TrebleDecibels: -3),
        ["pad"] = new(0, 89, Attack: 90, LowCutHertz: 130, TrebleDecibels: 3),
        ["electric-piano"] = new(0, 4, LowCutHertz: 110),
        ["synth-bass"] = new(0, 38, LowCutHertz: 36, TrebleDecibels: -4),
        ["square-lead"] = new(0, 80, Attack: 8, LowCutHertz: 200, TrebleDecibels: -6),
        ["saw-lead"] = new(0, 81, Attack: 8, LowCutHertz: 200, TrebleDecibels: -6),
        ["overdrive"] = new(0, 29, Attack: 5, LowCutHertz: 90, TrebleDecibels: -5),
        ["muted-guitar"] = new(0, 28, LowCutHertz: 110, TrebleDecibels: -2),
        ["fretless"] = new(0, 35, LowCutHertz: 38),
        ["horns"] = new(0, 60, Attack: 15, LowCutHertz: 90),
        ["brass"] = new(0, 61, Attack: 8, LowCutHertz: 120),
        ["trumpet"] = new(0, 56, Attack: 12, LowCutHertz: 160),
        ["bass"] = new(0, 32, LowCutHertz: 38),
        ["timpani"] = new(0, 47, LowCutHertz: 45),
        ["bells"] = new(0, 14, LowCutHertz: 150),
        ["taiko"] = new(0, 116, LowCutHertz: 42),
        ["big-drum"] = new(8, 116, LowCutHertz: 34),
        ["blocks"] = new(1, 115, LowCutHertz: 250),
        ["shaker"] = new(128, 0, LowCutHertz: 900, TrebleDecibels: -2),
        ["claps"] = new(128, 0, LowCutHertz: 300),
        ["bark"] = new(128, 0, LowCutHertz: 200),
        ["hats"] = new(128, 40, LowCutHertz: 500, TrebleDecibels: -2),
        ["drums"] = new(128, 0, LowCutHertz: 40),
        ["cymbals"] = new(128, 48, LowCutHertz: 250, TrebleDecibels: -2),
        ["triangle"] = new(128, 0, LowCutHertz: 900),
        ["congas"] = new(128, 0, LowCutHertz: 80),
        ["bongos"] = new(128, 0, LowCutHertz: 150),
        ["cowbell"] = new(128, 0, LowCutHertz: 300),
        ["guiro"] = new(128, 0, LowCutHertz: 600),
        ["sleigh"] = new(128, 0, LowCutHertz: 1500),
        ["claves"] = new(128, 0, LowCutHertz: 500),
        ["tambourine"] = new(128, 0, LowCutHertz: 1200),
        ["brushes"] = new(128, 40, LowCutHertz: 45),
    };

    /// <summary>Scores write each hit of a percussion instrument as a letter, which stands for a MIDI key.</summary>
    static readonly Dictionary<string, Dictionary<string, int>> percussionKeysByInstrument = new()
    {
        ["taiko"] = new() { ["x"] = 52, ["o"] = 59, ["i"] = 66 },
        ["big-drum"] = new() { ["x"] = 48 },
        ["blocks"] = new() { ["i"] = 62, ["x"] = 61, ["o"] = 59, ["u"] = 58 },
        ["shaker"] = new() { ["x"] = 82, ["t"] = 54 },
        ["claps"] = new() { ["x"] = 39, ["r"] = 37 },
        // Keys of the cuica, a drum that sounds like a dog.
        ["bark"] = new() { ["x"] = 78, ["o"] = 79 },
        ["hats"] = new() { ["x"] = 42, ["o"] = 46 },
        ["drums"] = new() { ["k"] = 36, ["s"] = 38, ["r"] = 37, ["t"] = 45, ["h"] = 48 },
        ["cymbals"] = new() { ["x"] = 57, ["o"] = 59 },
        ["congas"] = new() { ["x"] = 63, ["o"] = 64, ["i"] = 62 },
        ["bongos"] = new() { ["x"] = 60, ["o"] = 61 },
        ["cowbell"] = new() { ["x"] = 56 },
        ["guiro"] = new() { ["x"] = 73, ["o"] = 74 },
        ["sleigh"] = new() { ["x"] = 83 },
        ["claves"] = new() { ["x"] = 75 },
        ["tambourine"] = new() { ["x"] = 54 },
        ["brushes"] = new() { ["k"] = 36, ["s"] = 38, ["t"] = 40, ["x"] = 42 },
        ["triangle"] = new() { ["x"] = 80, ["o"] = 81 },
    };

    /// <summary>
    /// Null means that the instrument has no hits and plays pitches, which is also the answer for
    /// an unknown name. "timpani", for example, is missing from the table on purpose of its pitched
    /// notes, so a "G" in its part is a note. Callers get the shared dictionary itself and must
    /// only read it.
    /// </summary>
    public static Dictionary<string, int>? FindPercussionKeys(string instrument) =>
        percussionKeysByInstrument.GetValueOrDefault(instrument);
}
