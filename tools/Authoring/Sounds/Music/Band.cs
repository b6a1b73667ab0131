using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>
/// Plays a score as people would: slightly off the beat, a little different each time, and each player from his own
/// place.
/// </summary>
static class Band
{
    /// <summary>Seconds before the first beat, since some players start early.</summary>
    public const double LeadIn = 0.25;
    const double Tail = 3;
    /// <summary>A loop begins this many seconds before its first beat, where it is quiet.</summary>
    const double Upbeat = 0.06;

    static readonly Room Dojo = new(seconds: 1.3, distance: 0.018);

    /// <summary>Renders a loop for each layer of the score.</summary>
    /// <param name="once">Renders the piece from its lead-in to its last echo instead, to be played once.</param>
    public static Dictionary<string, Clip> Play(Score score, bool once = false, Action<Part, Clip>? listen = null)
    {
        var start = once ? 0 : Upbeat - LeadIn;
        var length = Clip.Samples(once ? LeadIn + score.Seconds + Tail : score.Seconds);
        var layers = score.Parts.Select(part => part.Layer).Distinct()
            .ToDictionary(name => name, _ => new Clip(length));
        var rooms = layers.ToDictionary(layer => layer.Key, layer => new Clip(layer.Value.Length));
        var played = new Clip[score.Parts.Count];
        Parallel.For(0, played.Length, i =>
        {
            using var font = new SoundFont();
            var part = score.Parts[i];
            var clip = played[i] = font.Play(
                part.Instrument, Perform(score, part, new Random(i + 1)), LeadIn + score.Seconds + Tail);
            // The samples were recorded close to the instruments. From further away they sound softer.
            clip.Through(Filter.Bell(230, 2.5, 0.7)).Through(Filter.Bell(2300, -3, 0.7));
            // Samples differ in loudness. How loud a part is must depend only on the score.
            clip.Gain(-23 + part.Level - Loudness.Integrated(clip));
        });
        foreach (var (part, clip) in score.Parts.Zip(played))
        {
            if (part.Tones.Count == 0)
                continue;
            layers[part.Layer].Add(clip, start, 0, part.Pan / 100, loop: !once);
            rooms[part.Layer].Add(clip, start, Decibels.Of(part.Room / 100), part.Pan / 200, loop: !once);
            listen?.Invoke(part, new Clip(length).Add(clip, start, 0, part.Pan / 100, loop: !once));
        }
        foreach (var (name, clip) in layers)
            // In a loop, the echo of the end goes on at the start, so that the seam cannot be heard.
            clip.Add(Dojo.Hear(rooms[name]).Through(Filter.HighPass(180)), loop: !once);
        return layers;
    }

    static List<SoundFont.Event> Perform(Score score, Part part, Random random)
    {
        var voice = Instruments.Voices[part.Instrument];
        var isHit = Instruments.Hits(part.Instrument) != null;
        var events = new List<SoundFont.Event>();
        double Near(double spread) => (random.NextDouble() + random.NextDouble() + random.NextDouble() - 1.5) * spread;
        double Time(double beat)
        {
            var (whole, part) = (Math.Floor(beat + 1e-9), beat - Math.Floor(beat + 1e-9));
            var late = score.Swing / 100;
            return (whole + (part < 0.5 ? part * 2 * late : late + (part - 0.5) * 2 * (1 - late))) * 60 / score.Tempo;
        }

        foreach (var together in part.Tones.GroupBy(tone => tone.Beat).OrderBy(group => group.Key))
        {
            var start = LeadIn + Time(together.Key) + (part.Late - voice.Attack) / 1000 + Near(0.006);
            var beat = together.Key % score.Beats;
            var strength = 82 + (beat == 0 ? 9 : beat == 2 ? 5 : beat % 1 == 0 ? 1 : beat % 0.5 == 0 ? -6 : -13)
                + Near(10);
            var order = 0;
            foreach (var tone in together.OrderBy(tone => tone.Key))
            {
                // Strings of a chord are plucked one after the other, from the lowest.
                var at = start + (voice.Sustained || isHit ? 0 : order * 0.011);
                // The samples for soft notes have a softer sound, too.
                var force = strength + (tone.Accent ? 22 : 0) - (tone.Soft ? 30 : 0)
                    + (isHit ? 0 : (tone.Key - part.From - 6) * 0.7) - order * 2;
                var velocity = (int)Math.Clamp(Math.Pow(10, tone.Dynamic / 40) * force, 10, 126);
                var length = Math.Max(
                    0.05, Time(tone.Beat + tone.Length) - Time(tone.Beat) - (voice.Sustained ? 0.02 : 0.005));
                events.Add(new(at, font => font.On(tone.Key, velocity)));
                events.Add(new(at + length, font => font.Off(tone.Key)));
                if (tone.Grace)
                {
                    var above = tone.Key + 1;
                    while (!score.Scale.Contains(above % 12))
                        above++;
                    events.Add(new(at - 0.07, font => font.On(above, velocity - 18)));
                    events.Add(new(at - 0.005, font => font.Off(above)));
                }
                if (tone.Slide)
                    for (var step = 0; step <= 10; step++)
                    {
                        var semitones = -2 * Math.Pow(1 - step / 10.0, 1.5);
                        events.Add(new(at - 0.001 + step * 0.011, font => font.Bend(semitones)));
                    }
                if (voice.Sustained && order == 0 && length > 0.45)
                    for (var step = 0; step <= 12; step++)
                    {
                        var share = step / 12.0;
                        var swell = (int)(96 + 26 * Math.Sin(Math.PI * Math.Pow(share, 0.7)));
                        var vibrato = (int)(45 * Math.Clamp((share * length - 0.25) / 0.5, 0, 1));
                        events.Add(new(
                            at - 0.002 + share * length * 0.98, font => { font.Swell(swell); font.Vibrato(vibrato); }));
                    }
                else if (voice.Sustained && order == 0)
                    events.Add(new(at - 0.002, font => { font.Swell(112); font.Vibrato(0); }));
                order++;
            }
        }
        return events;
    }
}
