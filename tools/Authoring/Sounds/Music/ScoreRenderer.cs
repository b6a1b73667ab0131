using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>Renders a score with small random changes, so that the music sounds natural.</summary>
static class ScoreRenderer
{
    /// <summary>The time before the first beat, in which early notes can start.</summary>
    public const double LeadInSeconds = 0.25;

    // A loop keeps only this much of the lead-in. Notes that start earlier are heard at the end of the loop.
    const double LoopLeadInSeconds = 0.06;

    const double EndEchoSeconds = 3, InstrumentLoudness = -23;

    static readonly Reverb DojoReverb = new(decaySeconds: 1.3, delaySeconds: 0.018);

    /// <summary>Returns the sound of each layer by its name.</summary>
    /// <param name="playsOnce">Whether the music ends with an echo, instead of starting again.</param>
    public static Dictionary<string, Clip> Render(
        Score score, bool playsOnce = false, Action<Part, Clip>? onPartRendered = null)
    {
        var clipStartInLayer = playsOnce ? 0 : LoopLeadInSeconds - LeadInSeconds;
        var sampleCount = Clip.CountSamples(
            playsOnce ? LeadInSeconds + score.Seconds + EndEchoSeconds : score.Seconds);
        var layers = score.Parts.Select(part => part.LayerName).Distinct()
            .ToDictionary(layerName => layerName, _ => new Clip(sampleCount));
        var echoInputs = layers.ToDictionary(layer => layer.Key, layer => new Clip(layer.Value.SampleCount));
        var partClips = new Clip[score.Parts.Count];
        Parallel.For(0, partClips.Length, i =>
        {
            using var synthesiser = new Synthesiser();
            var part = score.Parts[i];
            var clip = partClips[i] = synthesiser.Play(part.InstrumentName,
                CreateEvents(score, part, new Random(i + 1)), LeadInSeconds + score.Seconds + EndEchoSeconds);
            // The instruments were recorded from nearby. These filters make them sound further away.
            clip.ApplyFilter(Filter.Bell(hertz: 230, decibels: 2.5, q: 0.7))
                .ApplyFilter(Filter.Bell(hertz: 2300, decibels: -3, q: 0.7));
            // All instruments become equally loud, so that only the score determines the loudness of a part.
            clip.ApplyGain(InstrumentLoudness + part.LevelInDecibels - Loudness.GetAverage(clip));
        });
        foreach (var (part, clip) in score.Parts.Zip(partClips))
        {
            if (part.Notes.Count == 0)
                continue;
            layers[part.LayerName].Add(clip, clipStartInLayer, decibels: 0, part.Pan / 100, loop: !playsOnce);
            echoInputs[part.LayerName].Add(
                clip, clipStartInLayer, Decibels.FromGain(part.ReverbPercent / 100), part.Pan / 200, loop: !playsOnce);
            onPartRendered?.Invoke(part, new Clip(sampleCount).Add(
                clip, clipStartInLayer, decibels: 0, part.Pan / 100, loop: !playsOnce));
        }
        foreach (var (layerName, clip) in layers)
            // In a loop, the echo of the end continues at the start.
            clip.Add(DojoReverb.CreateEcho(echoInputs[layerName]).ApplyFilter(Filter.HighPass(hertz: 180)),
                loop: !playsOnce);
        return layers;
    }

    static List<Synthesiser.Event> CreateEvents(Score score, Part part, Random random)
    {
        var preset = Instruments.Presets[part.InstrumentName];
        // Plucked and struck notes are heard at once and then fade. Sustained notes need a moment to begin.
        var canSustain = preset.Attack > 0;
        var isPercussion = Instruments.FindPercussionKeys(part.InstrumentName) != null;
        var events = new List<Synthesiser.Event>();
        double RandomOffset(double spread) =>
            (random.NextDouble() + random.NextDouble() + random.NextDouble() - 1.5) * spread;
        double ToSeconds(double beat)
        {
            var (wholeBeat, fraction) = (Math.Floor(beat + 1e-9), beat - Math.Floor(beat + 1e-9));
            var secondHalfStart = score.Swing / 100;
            var swungFraction = fraction < 0.5
                ? fraction * 2 * secondHalfStart
                : secondHalfStart + (fraction - 0.5) * 2 * (1 - secondHalfStart);
            return (wholeBeat + swungFraction) * 60 / score.BeatsPerMinute;
        }

        foreach (var chordNotes in part.Notes.GroupBy(note => note.Beat).OrderBy(group => group.Key))
        {
            var chordBeat = chordNotes.Key;
            var chordStart = LeadInSeconds + ToSeconds(chordBeat)
                + (part.Delay - preset.Attack) / 1000 + RandomOffset(0.006);
            var beatInBar = chordBeat % score.BeatsPerBar;
            // Notes on the main beats are played harder.
            var chordForce = 82
                + (beatInBar == 0 ? 9 : beatInBar == 2 ? 5 : beatInBar % 1 == 0 ? 1 : beatInBar % 0.5 == 0 ? -6 : -13)
                + RandomOffset(10);
            var noteIndex = 0;
            foreach (var note in chordNotes.OrderBy(note => note.Key))
            {
                // The notes of a plucked chord start one after the other, from the lowest.
                var noteStart = chordStart + (canSustain || isPercussion ? 0 : noteIndex * 0.011);
                var noteForce = chordForce + (note.Accent ? 22 : 0) - (note.Soft ? 30 : 0)
                    + (isPercussion ? 0 : (note.Key - part.LowestKey - 6) * 0.7) - noteIndex * 2;
                var velocity = (int)Math.Clamp(Math.Pow(10, note.GainInDecibels / 40) * noteForce, 10, 126);
                var gapSeconds = canSustain ? 0.02 : 0.005;
                var noteSeconds = Math.Max(
                    0.05, ToSeconds(note.Beat + note.Length) - ToSeconds(note.Beat) - gapSeconds);
                events.Add(new(noteStart, synth => synth.StartNote(note.Key, velocity)));
                events.Add(new(noteStart + noteSeconds, synth => synth.StopNote(note.Key)));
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
                if (canSustain && noteIndex == 0 && noteSeconds > 0.45)
                    for (var step = 0; step <= 12; step++)
                    {
                        var progress = step / 12.0;
                        var volume = (int)(96 + 26 * Math.Sin(Math.PI * Math.Pow(progress, 0.7)));
                        var vibrato = (int)(45 * Math.Clamp((progress * noteSeconds - 0.25) / 0.5, 0, 1));
                        events.Add(new(
                            noteStart - 0.002 + progress * noteSeconds * 0.98,
                            synth => { synth.SetExpression(volume); synth.SetVibrato(vibrato); }));
                    }
                else if (canSustain && noteIndex == 0)
                    events.Add(new(noteStart - 0.002, synth => { synth.SetExpression(112); synth.SetVibrato(0); }));
                noteIndex++;
            }
        }
        return events;
    }
}
