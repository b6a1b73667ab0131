using System.Runtime.InteropServices;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>
/// Plays notes with a sound font, which is a file with recorded instruments. Each part of a score needs a new
/// synthesiser, because a used one sounds slightly different.
/// </summary>
sealed partial class Synthesiser : IDisposable
{
    /// <summary>
    /// By default, the font from Debian's package musescore-general-soundfont. The environment variable KORVU_SOUNDFONT
    /// can name another one.
    /// </summary>
    static string FontFile =>
        Environment.GetEnvironmentVariable("KORVU_SOUNDFONT") ?? "/usr/share/sounds/sf3/MuseScore_General_Full.sf3";

    readonly nint settings, synth;
    readonly int font;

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
        font = fluid_synth_sfload(synth, FontFile, 1);
        if (font < 0)
            throw new FileNotFoundException($"No sound font at {FontFile}");
    }

    /// <summary>An action of a musician, such as starting a note, and its time in seconds.</summary>
    public readonly record struct Event(double Time, Action<Synthesiser> Apply);

    /// <summary>Plays an instrument and returns the sound.</summary>
    public Clip Play(string instrument, IEnumerable<Event> events, double seconds)
    {
        var preset = Instruments.Presets[instrument];
        fluid_synth_system_reset(synth);
        if (fluid_synth_program_select(synth, 0, font, preset.Bank, preset.Program) != 0)
            throw new ArgumentException($"The sound font has no {instrument}");
        fluid_synth_cc(synth, 0, 7, 110);
        var clip = new Clip(Clip.CountSamples(seconds));
        var renderedLength = 0;
        foreach (var nextEvent in events.OrderBy(nextEvent => nextEvent.Time))
        {
            // The synthesiser works in blocks of 64 samples.
            RenderUntil(Math.Min(clip.Length, Clip.CountSamples(nextEvent.Time) / 64 * 64));
            nextEvent.Apply(this);
        }
        RenderUntil(clip.Length);
        return clip.ApplyFilter(Filter.HighPass(preset.LowCut)).ApplyFilter(Filter.HighShelf(5000, preset.Treble));

        unsafe void RenderUntil(int end)
        {
            if (end <= renderedLength)
                return;
            fixed (float* left = clip.Left, right = clip.Right)
                fluid_synth_write_float(
                    synth, end - renderedLength, left, renderedLength, 1, right, renderedLength, 1);
            renderedLength = end;
        }
    }

    public void StartNote(int key, int velocity) => fluid_synth_noteon(synth, 0, key, velocity);
    public void StopNote(int key) => fluid_synth_noteoff(synth, 0, key);
    public void SetVibrato(int depth) => fluid_synth_cc(synth, 0, 1, depth);
    public void SetVolume(int level) => fluid_synth_cc(synth, 0, 11, level);
    /// <summary>Changes the pitch by up to two semitones.</summary>
    public void BendPitch(double semitones) =>
        fluid_synth_pitch_bend(synth, 0, Math.Clamp((int)(8192 + semitones * 4096), 0, 16383));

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
