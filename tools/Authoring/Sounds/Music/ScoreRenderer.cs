using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>
/// Renders a score to sound. To sound natural, the notes are slightly off the beat and not equally loud, and each
/// instrument has its own position.
/// </summary>
static class ScoreRenderer
{
    /// <summary>The seconds before the first beat. Some notes start a little early.</summary>
    public const double LeadIn = 0.25;

    /// <summary>The seconds for the echo after the last beat.</summary>
    const double Tail = 3;

    /// <summary>A loop starts this many seconds before its first beat, because it is quiet there.</summary>
    const double Upbeat = 0.06;

    static readonly Reverb Dojo = new(seconds: 1.3, distance: 0.018);

    /// <summary>Renders a loop for each layer of the score.</summary>
    /// <param name="once">Whether to render the piece from its lead-in to its last echo, instead of a loop.</param>
    /// <param name="listen">Receives the sound of each part.</param>
    public static Dictionary<string, Clip> Render(Score score, bool once = false, Action<Part, Clip>? listen = null)
    {
        var start = once ? 0 : Upbeat - LeadIn;
        var length = Clip.CountSamples(once ? LeadIn + score.Seconds + Tail : score.Seconds);
        var layers = score.Parts.Select(part => part.Layer).Distinct()
            .ToDictionary(name => name, _ => new Clip(length));
        var rooms = layers.ToDictionary(layer => layer.Key, layer => new Clip(layer.Value.Length));
        var played = new Clip[score.Parts.Count];
        Parallel.For(0, played.Length, i =>
        {
            using var font = new SoundFont();
            var part = score.Parts[i];
            var clip = played[i] = font.Play(
                part.Instrument, CreateEvents(score, part, new Random(i + 1)), LeadIn + score.Seconds + Tail);
            // The samples were recorded close to the instruments. These filters make them sound further away.
            clip.ApplyFilter(Filter.Bell(230, 2.5, 0.7)).ApplyFilter(Filter.Bell(2300, -3, 0.7));
            // Makes all instruments equally loud, so that only the score determines the loudness of a part.
            clip.ApplyGain(-23 + part.Level - Loudness.GetIntegrated(clip));
        });
        foreach (var (part, clip) in score.Parts.Zip(played))
        {
            if (part.Tones.Count == 0)
                continue;
            layers[part.Layer].Add(clip, start, 0, part.Pan / 100, loop: !once);
            rooms[part.Layer].Add(clip, start, Decibels.FromGain(part.Reverb / 100), part.Pan / 200, loop: !once);
            listen?.Invoke(part, new Clip(length).Add(clip, start, 0, part.Pan / 100, loop: !once));
        }
        foreach (var (name, clip) in layers)
            // In a loop, the echo of the end continues at the start.
            clip.Add(Dojo.CreateEcho(rooms[name]).ApplyFilter(Filter.HighPass(180)), loop: !once);
        return layers;
    }

    static List<SoundFont.Event> CreateEvents(Score score, Part part, Random random)
    {
        var voice = Instruments.Voices[part.Instrument];
        var isHit = Instruments.FindHits(part.Instrument) != null;
        var events = new List<SoundFont.Event>();
        double RandomOffset(double spread) =>
            (random.NextDouble() + random.NextDouble() + random.NextDouble() - 1.5) * spread;
        double ToSeconds(double beat)
        {
            var (wholeBeat, fraction) = (Math.Floor(beat + 1e-9), beat - Math.Floor(beat + 1e-9));
            // With a swing of 50, the second half of a beat starts exactly in its middle.
            var middle = score.Swing / 100;
            var swung = fraction < 0.5 ? fraction * 2 * middle : middle + (fraction - 0.5) * 2 * (1 - middle);
            return (wholeBeat + swung) * 60 / score.Tempo;
        }

        foreach (var chord in part.Tones.GroupBy(tone => tone.Beat).OrderBy(group => group.Key))
        {
            var start = LeadIn + ToSeconds(chord.Key) + (part.Delay - voice.Attack) / 1000 + RandomOffset(0.006);
            var beat = chord.Key % score.Beats;
            var strength = 82 + (beat == 0 ? 9 : beat == 2 ? 5 : beat % 1 == 0 ? 1 : beat % 0.5 == 0 ? -6 : -13)
                + RandomOffset(10);
            var index = 0;
            foreach (var tone in chord.OrderBy(tone => tone.Key))
            {
                // The notes of a plucked chord start one after the other, from the lowest.
                var noteStart = start + (voice.Sustained || isHit ? 0 : index * 0.011);
                // Notes with a lower velocity also sound softer, not only quieter.
                var force = strength + (tone.Accent ? 22 : 0) - (tone.Soft ? 30 : 0)
                    + (isHit ? 0 : (tone.Key - part.LowestKey - 6) * 0.7) - index * 2;
                var velocity = (int)Math.Clamp(Math.Pow(10, tone.Dynamic / 40) * force, 10, 126);
                var length = Math.Max(
                    0.05, ToSeconds(tone.Beat + tone.Length) - ToSeconds(tone.Beat) - (voice.Sustained ? 0.02 : 0.005));
                events.Add(new(noteStart, font => font.StartNote(tone.Key, velocity)));
                events.Add(new(noteStart + length, font => font.StopNote(tone.Key)));
                if (tone.Grace)
                {
                    var graceKey = tone.Key + 1;
                    while (!score.Scale.Contains(graceKey % 12))
                        graceKey++;
                    events.Add(new(noteStart - 0.07, font => font.StartNote(graceKey, velocity - 18)));
                    events.Add(new(noteStart - 0.005, font => font.StopNote(graceKey)));
                }
                if (tone.Slide)
                    for (var step = 0; step <= 10; step++)
                    {
                        var semitones = -2 * Math.Pow(1 - step / 10.0, 1.5);
                        events.Add(new(noteStart - 0.001 + step * 0.011, font => font.BendPitch(semitones)));
                    }
                if (voice.Sustained && index == 0 && length > 0.45)
                    for (var step = 0; step <= 12; step++)
                    {
                        var share = step / 12.0;
                        var volume = (int)(96 + 26 * Math.Sin(Math.PI * Math.Pow(share, 0.7)));
                        var vibrato = (int)(45 * Math.Clamp((share * length - 0.25) / 0.5, 0, 1));
                        events.Add(new(
                            noteStart - 0.002 + share * length * 0.98,
                            font => { font.SetVolume(volume); font.SetVibrato(vibrato); }));
                    }
                else if (voice.Sustained && index == 0)
                    events.Add(new(noteStart - 0.002, font => { font.SetVolume(112); font.SetVibrato(0); }));
                index++;
            }
        }
        return events;
    }
}
