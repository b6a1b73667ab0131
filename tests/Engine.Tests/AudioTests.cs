/*
 * Plays constant-valued sounds through the world's mixer and reads volume, choice of variant and
 * duration from the rendered samples. Because a test sound holds one value for 0.1 seconds, its
 * peak tells which variant played and how loudly. Tests add a bank, play by id and then render,
 * which is also what moves playback forward. A sound that is played again needs a frame in
 * between. The voice test stands apart and checks synthesized samples directly.
 */
using Korvu.Engine.Audio;
using Korvu.Engine.Audio.Voices;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

/// <summary>Tests sounds by measuring the samples that the mixer creates.</summary>
public sealed class AudioTests : IDisposable
{
    readonly World world = new();

    // Without an audio device, as here, short sounds are skipped by default.
    public AudioTests() => world.Audio.PlaysShortSounds = true;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Only_the_sounds_of_active_banks_can_be_played()
    {
        var bank = AddBank(CreateItem("Hit", 0.5f));
        world.Audio.Play("Hit");
        Assert.Equal(0.5f, MeasurePeakVolume(), 0.02f);
        // The measurement has played the sound to its end.
        Assert.False(world.Audio.IsPlaying("Hit"));
        bank.Object.SetActive(false);
        RunFrame();
        world.Audio.Play("Hit");
        Assert.False(world.Audio.Has("Hit"));
        Assert.Equal(0, MeasurePeakVolume());
    }

    [Fact]
    public void The_volume_of_a_sound_depends_on_its_group_and_on_the_total_volume()
    {
        AddBank(CreateItem("Hit", 0.5f));
        world.Audio.SetGroupVolume("Sfx", 0.4f);
        // The new volume is reached only while audio is rendered, so a little is rendered before
        // the sound starts.
        WaitForVolumeChange();
        world.Audio.Play("Hit");
        // Sample value 0.5 times group volume 0.4 gives 0.2.
        Assert.Equal(0.2f, MeasurePeakVolume(), 0.02f);
        world.Audio.Volume = 0;
        WaitForVolumeChange();
        RunFrame();
        world.Audio.Play("Hit");
        Assert.Equal(0, MeasurePeakVolume());
    }

    [Fact]
    public void The_volume_of_many_loud_sounds_together_is_limited()
    {
        // Twelve ids are used because one sound cannot start twice in a frame. Unlimited, the sum
        // would be 12 × 0.8 = 9.6. The lower bound of 0.5 makes sure that limiting does not mute
        // the mix.
        AddBank([.. Enumerable.Range(0, 12).Select(i => CreateItem($"Hit{i}", 0.8f))]);
        for (var i = 0; i < 12; i++)
            world.Audio.Play($"Hit{i}");
        Assert.InRange(MeasurePeakVolume(), 0.5f, 0.89f);
    }

    [Fact]
    public void No_variant_plays_twice_in_a_row()
    {
        AddBank(new AudioItem("Random", "Sfx", [CreateVariant(0.2f), CreateVariant(0.4f), CreateVariant(0.6f)]));
        var previousVolume = 0f;
        for (var i = 0; i < 20; i++)
        {
            var volume = PlayAndMeasurePeakVolume("Random");
            // Variants lie 0.2 apart, so a difference within 0.05 means the same one played again.
            // The starting value 0 matches none of them. With independent random choices, 20 plays
            // would avoid a repeat less than once in two thousand runs.
            Assert.NotEqual(previousVolume, volume, 0.05f);
            previousVolume = volume;
        }
    }

    [Fact]
    public void A_sequence_plays_its_variants_in_order_until_it_is_reset()
    {
        AddBank(new AudioItem("Sequence", "Sfx", [CreateVariant(0.2f), CreateVariant(0.4f), CreateVariant(0.6f)])
        {
            ChoosesVariantsInOrder = true,
        });
        Assert.Equal(0.2f, PlayAndMeasurePeakVolume("Sequence"), 0.02f);
        Assert.Equal(0.4f, PlayAndMeasurePeakVolume("Sequence"), 0.02f);
        world.Audio.Find("Sequence")!.ResetSequence();
        // Without the reset, the third variant would play here and give 0.6.
        Assert.Equal(0.2f, PlayAndMeasurePeakVolume("Sequence"), 0.02f);
    }

    [Fact]
    public void A_sound_with_a_higher_pitch_is_shorter()
    {
        var variant = CreateVariant(0.5f);
        // Twelve semitones are an octave, which doubles the playback rate and cuts 0.1 seconds to
        // 0.05, just under the 0.06 rendered below.
        variant.SemitoneShift = 12;
        AddBank(new AudioItem("High", "Sfx", [variant]));
        world.Audio.Play("High");
        // Without the higher pitch, the sound would take 0.1 seconds.
        Render(0.06f);
        Assert.False(world.Audio.IsPlaying("High"));
    }

    [Fact]
    public void A_mixer_parameter_can_set_the_volume_of_an_echo()
    {
        AddBank(CreateItem("Hit", 0.5f));
        var group = world.Audio.GetOrAddGroup("Sfx");
        var echo = group.Add(new Echo(delaySeconds: 0.2f));
        // The mixer knows a parameter only through this callback, so setting WetMix to 1 sets the
        // echo's volume, and an unregistered name makes SetParameter return false.
        group.Mixer.AddParameter("WetMix", value => echo.Volume = value);
        Assert.True(group.Mixer.SetParameter("WetMix", 1));
        Assert.False(group.Mixer.SetParameter("Unknown", 1));
        world.Audio.Play("Hit");
        // Skips the sound itself, which takes 0.1 seconds, so that only its echo is measured.
        Render(0.15f);
        // This covers 0.15 to 0.45 seconds after the start, and the echo is due from 0.2 to 0.3.
        // The range is wide because only an audible, bounded echo matters, not its exact level.
        Assert.InRange(MeasurePeakVolume(), 0.1f, 0.6f);
    }

    [Theory]
    [InlineData("What? A visitor! I was not asleep."), InlineData("Was? Besuch! Ich habe nicht geschlafen."),
        InlineData("क्या? मेहमान! मैं सोया नहीं था।")]
    [InlineData("42"), InlineData("..."), InlineData("")]
    public void A_voice_speaks_any_text(string text)
    {
        var speech =
            VoiceSynthesizer.Synthesize(
                new Speaker(Pitch: 148, Size: 1, SyllablesPerSecond: 5, MelodySemitones: 3,
                    Growl: 0.3, Breath: 0.3), text);
        Assert.All(speech, sample => Assert.True(float.IsFinite(sample)));
        const double maxCharactersPerSecond = 60;
        var seconds = speech.Length / (double)Sound.SampleRate;
        // The lower bound grows with the text, so dropped words are noticed: 34 characters need at
        // least 0.57 seconds. The upper bound is 6 seconds for all texts.
        Assert.InRange(seconds, text.Length / maxCharactersPerSecond, 6);
        // Text without letters or digits, such as "...", may be silent. The condition also keeps
        // Max from throwing on an empty array.
        if (text.Any(char.IsLetterOrDigit))
            Assert.InRange(speech.Max(Math.Abs), 0.1f, 1);
    }

    static AudioVariant CreateVariant(float sampleValue)
    {
        // A tenth of the sample rate in one channel lasts 0.1 seconds. The finished task is
        // created once and returned by each call of the loader, so no test waits for loading.
        var sound = Task.FromResult(
            Sound.From([.. Enumerable.Repeat(sampleValue, Sound.SampleRate / 10)], channelCount: 1));
        return new AudioVariant(() => sound);
    }

    static AudioItem CreateItem(string id, float sampleValue) => new(id, "Sfx", [CreateVariant(sampleValue)]);

    /// <summary>
    /// Returns the component so that a test can deactivate its scene object and thereby withdraw
    /// the sounds.
    /// </summary>
    static AudioBank AddBank(params AudioItem[] items) =>
        new SceneObject("Bank").Add<AudioBank>(bank => bank.Categories.Add(new AudioCategory("Sfx", [.. items])));

    /// <summary>Must be called before a sound is played again, because it cannot start twice in a frame.</summary>
    void RunFrame() => world.RunFrame(0.1f);

    void WaitForVolumeChange() => Render(0.01f);

    float PlayAndMeasurePeakVolume(string id)
    {
        RunFrame();
        world.Audio.Play(id);
        return MeasurePeakVolume();
    }

    /// <summary>
    /// 0.3 seconds outlast a test sound of 0.1 seconds, so it has ended when this returns. Max with
    /// Math.Abs counts negative samples too.
    /// </summary>
    float MeasurePeakVolume() => Render(0.3f).Max(Math.Abs);

    float[] Render(float seconds)
    {
        // The buffer holds two channels, hence twice the number of samples per channel. Each call
        // continues where the previous one stopped, so rendering also serves to skip time.
        var samples = new float[(int)(seconds * Sound.SampleRate) * 2];
        world.Audio.Mixer.Render(samples);
        return samples;
    }
}
