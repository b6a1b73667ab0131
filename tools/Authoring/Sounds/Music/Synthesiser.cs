using System.Runtime.InteropServices;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Music;

sealed partial class Synthesiser : IDisposable
{
    const int MidiModulation = 1, MidiVolume = 7, MidiExpression = 11;

    /// <summary>The default file is in Debian's package musescore-general-soundfont.</summary>
    static string FontFile =>
        Environment.GetEnvironmentVariable("KORVU_SOUNDFONT") ?? "/usr/share/sounds/sf3/MuseScore_General_Full.sf3";

    readonly nint settings, synth;
    readonly int fontId;

    public Synthesiser()
    {
        settings = new_fluid_settings();
        fluid_settings_setnum(settings, "synth.sample-rate", Sound.SampleRate);
        fluid_settings_setnum(settings, "synth.gain", 0.5);
        fluid_settings_setint(settings, "synth.reverb.active", 0);
        fluid_settings_setint(settings, "synth.chorus.active", 0);
        fluid_settings_setint(settings, "synth.polyphony", 256);
        fluid_settings_setint(settings, "synth.dynamic-sample-loading", 1);
        synth = new_fluid_synth(settings);
        fontId = fluid_synth_sfload(synth, FontFile, reset: 1);
        if (fontId < 0)
            throw new FileNotFoundException($"No sound font at {FontFile}");
    }

    public readonly record struct Event(double StartTimeInSeconds, Action<Synthesiser> Apply);

    /// <summary>Use a new synthesiser for each call, because a used synthesiser sounds slightly different.</summary>
    public Clip Play(string instrumentName, IEnumerable<Event> events, double seconds)
    {
        var preset = Instruments.Presets[instrumentName];
        fluid_synth_system_reset(synth);
        if (fluid_synth_program_select(synth, channel: 0, fontId, preset.Bank, preset.Program) != 0)
            throw new ArgumentException($"The sound font has no {instrumentName}");
        fluid_synth_cc(synth, channel: 0, MidiVolume, 110);
        var clip = new Clip(Clip.CountSamples(seconds));
        var renderedSampleCount = 0;
        foreach (var nextEvent in events.OrderBy(nextEvent => nextEvent.StartTimeInSeconds))
        {
            // FluidSynth applies changes only between blocks of 64 samples.
            RenderUntil(Math.Min(clip.SampleCount, Clip.CountSamples(nextEvent.StartTimeInSeconds) / 64 * 64));
            nextEvent.Apply(this);
        }
        RenderUntil(clip.SampleCount);
        return clip.ApplyFilter(Filter.HighPass(preset.LowCutHertz))
            .ApplyFilter(Filter.HighShelf(hertz: 5000, preset.TrebleDecibels));

        unsafe void RenderUntil(int endSample)
        {
            if (endSample <= renderedSampleCount)
                return;
            fixed (float* left = clip.Left, right = clip.Right)
                fluid_synth_write_float(synth, endSample - renderedSampleCount,
                    left, renderedSampleCount, 1, right, renderedSampleCount, 1);
            renderedSampleCount = endSample;
        }
    }

    public void StartNote(int key, int velocity) => fluid_synth_noteon(synth, channel: 0, key, velocity);
    public void StopNote(int key) => fluid_synth_noteoff(synth, channel: 0, key);
    public void SetVibrato(int depth) => fluid_synth_cc(synth, channel: 0, MidiModulation, depth);
    /// <summary>Makes the notes louder or softer.</summary>
    public void SetExpression(int level) => fluid_synth_cc(synth, channel: 0, MidiExpression, level);
    /// <summary>Changes the pitch by up to two semitones.</summary>
    public void BendPitch(double semitones) =>
        fluid_synth_pitch_bend(synth, channel: 0, Math.Clamp((int)(8192 + semitones * 4096), 0, 16383));

    public void Dispose()
    {
        delete_fluid_synth(synth);
        delete_fluid_settings(settings);
    }

    const string Library = "libfluidsynth.so.3";
    [LibraryImport(Library)] private static partial nint new_fluid_settings();
    [LibraryImport(Library)] private static partial void delete_fluid_settings(nint settings);
    [LibraryImport(Library)] private static partial void delete_fluid_synth(nint synth);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int fluid_settings_setnum(nint settings, string name, double value);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int fluid_settings_setint(nint settings, string name, int value);
    [LibraryImport(Library)] private static partial nint new_fluid_synth(nint settings);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int fluid_synth_sfload(nint synth, string file, int reset);
    [LibraryImport(Library)] private static partial int fluid_synth_system_reset(nint synth);
    [LibraryImport(Library)]
    private static partial int fluid_synth_program_select(
        nint synth, int channel, int font, int bank, int program);
    [LibraryImport(Library)]
    private static partial int fluid_synth_noteon(
        nint synth, int channel, int key, int velocity);
    [LibraryImport(Library)] private static partial int fluid_synth_noteoff(nint synth, int channel, int key);
    [LibraryImport(Library)] private static partial int fluid_synth_cc(nint synth, int channel, int control, int value);
    [LibraryImport(Library)] private static partial int fluid_synth_pitch_bend(nint synth, int channel, int value);
    [LibraryImport(Library)]
    private static unsafe partial int fluid_synth_write_float(
        nint synth, int length, float* left, int leftAt, int leftStep, float* right, int rightAt, int rightStep);
}
