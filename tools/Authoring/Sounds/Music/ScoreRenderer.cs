using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>
/// Creates the sound of a score. Small random changes of the notes' start and loudness make it sound natural.
/// </summary>
static class ScoreRenderer
{
    /// <summary>The seconds before the first beat, because some notes start a little early.</summary>
    public const double LeadIn = 0.25;

    /// <summary>The seconds for the echo after the last beat.</summary>
    const double Tail = 3;

    /// <summary>The seconds before the first beat if the music is rendered as a loop.</summary>
    const double LoopLeadIn = 0.06;

    static readonly Reverb DojoReverb = new(decaySeconds: 1.3, echoDelay: 0.018);

    /// <summary>Renders each layer of the score.</summary>
    /// <param name="playsOnce">Whether the music ends with an echo, instead of starting again.</param>
    /// <param name="onPartRendered">Receives the sound of each part.</param>
    public static Dictionary<string, Clip> Render(
        Score score, bool playsOnce = false, Action<Part, Clip>? onPartRendered = null)
    {
        var clipStart = playsOnce ? 0 : LoopLeadIn - LeadIn;
        var sampleCount = Clip.CountSamples(playsOnce ? LeadIn + score.Seconds + Tail : score.Seconds);
        var layers = score.Parts.Select(part => part.Layer).Distinct()
            .ToDictionary(name => name, _ => new Clip(sampleCount));
        var echoInputs = layers.ToDictionary(layer => layer.Key, layer => new Clip(layer.Value.Length));
        var partClips = new Clip[score.Parts.Count];
        Parallel.For(0, partClips.Length, i =>
        {
            using var synthesiser = new Synthesiser();
            var part = score.Parts[i];
            var clip = partClips[i] = synthesiser.Play(
                part.Instrument, CreateEvents(score, part, new Random(i + 1)), LeadIn + score.Seconds + Tail);
            // The instruments were recorded from nearby. These filters make them sound further away.
            clip.ApplyFilter(Filter.Bell(230, 2.5, 0.7)).ApplyFilter(Filter.Bell(2300, -3, 0.7));
            // Makes all instruments equally loud, so that only the score determines the loudness of a part.
            clip.ApplyGain(-23 + part.Level - Loudness.GetAverage(clip));
        });
        foreach (var (part, clip) in score.Parts.Zip(partClips))
        {
            if (part.Notes.Count == 0)
                continue;
            layers[part.Layer].Add(clip, clipStart, 0, part.Pan / 100, loop: !playsOnce);
            echoInputs[part.Layer].Add(
                clip, clipStart, Decibels.FromGain(part.Reverb / 100), part.Pan / 200, loop: !playsOnce);
            onPartRendered?.Invoke(
                part, new Clip(sampleCount).Add(clip, clipStart, 0, part.Pan / 100, loop: !playsOnce));
        }
        foreach (var (name, clip) in layers)
            // In a loop, the echo of the end continues at the start.
            clip.Add(DojoReverb.CreateEcho(echoInputs[name]).ApplyFilter(Filter.HighPass(180)), loop: !playsOnce);
        return layers;
    }

    static List<Synthesiser.Event> CreateEvents(Score score, Part part, Random random)
    {
        var preset = Instruments.Presets[part.Instrument];
        var isPercussion = Instruments.FindPercussionKeys(part.Instrument) != null;
        var events = new List<Synthesiser.Event>();
        double RandomOffset(double spread) =>
            (random.NextDouble() + random.NextDouble() + random.NextDouble() - 1.5) * spread;
        double ToSeconds(double beat)
        {
            var (wholeBeat, fraction) = (Math.Floor(beat + 1e-9), beat - Math.Floor(beat + 1e-9));
            // The second half of a beat starts later if the music swings.
            var middle = score.Swing / 100;
            var swungFraction = fraction < 0.5 ? fraction * 2 * middle : middle + (fraction - 0.5) * 2 * (1 - middle);
            return (wholeBeat + swungFraction) * 60 / score.Tempo;
        }

        foreach (var chordNotes in part.Notes.GroupBy(note => note.Beat).OrderBy(group => group.Key))
        {
            var start = LeadIn + ToSeconds(chordNotes.Key) + (part.Delay - preset.Attack) / 1000 + RandomOffset(0.006);
            var beatInBar = chordNotes.Key % score.BeatsPerBar;
            // Notes on the main beats are played harder.
            var chordForce = 82
                + (beatInBar == 0 ? 9 : beatInBar == 2 ? 5 : beatInBar % 1 == 0 ? 1 : beatInBar % 0.5 == 0 ? -6 : -13)
                + RandomOffset(10);
            var noteIndex = 0;
            foreach (var note in chordNotes.OrderBy(note => note.Key))
            {
                // The notes of a plucked chord start one after the other, from the lowest.
                var noteStart = start + (preset.IsSustained || isPercussion ? 0 : noteIndex * 0.011);
                var noteForce = chordForce + (note.Accent ? 22 : 0) - (note.Soft ? 30 : 0)
                    + (isPercussion ? 0 : (note.Key - part.LowestKey - 6) * 0.7) - noteIndex * 2;
                var velocity = (int)Math.Clamp(Math.Pow(10, note.LoudnessChange / 40) * noteForce, 10, 126);
                var gap = preset.IsSustained ? 0.02 : 0.005;
                var length = Math.Max(0.05, ToSeconds(note.Beat + note.Length) - ToSeconds(note.Beat) - gap);
                events.Add(new(noteStart, synth => synth.StartNote(note.Key, velocity)));
                events.Add(new(noteStart + length, synth => synth.StopNote(note.Key)));
                if (note.HasGraceNote)
                {
                    var graceKey = note.Key + 1;
                    while (!score.Scale.Contains(graceKey % 12))
                        graceKey++;
                    events.Add(new(noteStart - 0.07, synth => synth.StartNote(graceKey, velocity - 18)));
                    events.Add(new(noteStart - 0.005, synth => synth.StopNote(graceKey)));
                }
                if (note.SlidesFromBelow)
                    for (var step = 0; step <= 10; step++)
                    {
                        var semitones = -2 * Math.Pow(1 - step / 10.0, 1.5);
                        events.Add(new(noteStart - 0.001 + step * 0.011, synth => synth.BendPitch(semitones)));
                    }
                if (preset.IsSustained && noteIndex == 0 && length > 0.45)
                    for (var step = 0; step <= 12; step++)
                    {
                        var progress = step / 12.0;
                        var volume = (int)(96 + 26 * Math.Sin(Math.PI * Math.Pow(progress, 0.7)));
                        var vibrato = (int)(45 * Math.Clamp((progress * length - 0.25) / 0.5, 0, 1));
                        events.Add(new(
                            noteStart - 0.002 + progress * length * 0.98,
                            synth => { synth.SetVolume(volume); synth.SetVibrato(vibrato); }));
                    }
                else if (preset.IsSustained && noteIndex == 0)
                    events.Add(new(noteStart - 0.002, synth => { synth.SetVolume(112); synth.SetVibrato(0); }));
                noteIndex++;
            }
        }
        return events;
    }
}
