using Korvu.Engine.Audio;
using Korvu.Engine.Audio.Voices;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

/// <summary>Tests the mixer without a sound device.</summary>
public sealed class AudioTests : IDisposable
{
    readonly World world = new();

    public AudioTests() => world.Audio.HasOutput = true;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Items_play_while_their_bank_is_active()
    {
        var bank = AddBank(CreateItem("Hit", 0.5f));
        world.Audio.Play("Hit");
        Assert.Equal(0.5f, PeakVolume(), 0.02f);
        Assert.False(world.Audio.IsPlaying("Hit"));
        bank.Object.SetActive(false);
        Step();
        world.Audio.Play("Hit");
        Assert.False(world.Audio.Has("Hit"));
        Assert.Equal(0, PeakVolume());
    }

    [Fact]
    public void A_category_and_the_whole_game_have_a_volume()
    {
        AddBank(CreateItem("Hit", 0.5f));
        world.Audio.SetCategoryVolume("Sfx", 0.4f);
        Render(0.01f);
        world.Audio.Play("Hit");
        Assert.Equal(0.2f, PeakVolume(), 0.02f);
        world.Audio.Volume = 0;
        Render(0.01f);
        Step();
        world.Audio.Play("Hit");
        Assert.Equal(0, PeakVolume());
    }

    [Fact]
    public void Many_loud_sounds_stay_below_the_limit()
    {
        AddBank([.. Enumerable.Range(0, 12).Select(i => CreateItem($"Hit{i}", 0.8f))]);
        for (var i = 0; i < 12; i++)
            world.Audio.Play($"Hit{i}");
        Assert.InRange(PeakVolume(), 0.5f, 0.89f);
    }

    [Fact]
    public void No_recording_plays_twice_in_a_row_and_a_sequence_restarts_on_request()
    {
        AudioSubItem[] recordings = [CreateRecording(0.2f), CreateRecording(0.4f), CreateRecording(0.6f)];
        AddBank(new AudioItem("Chance", "Sfx", [.. recordings]),
            new AudioItem("Scale", "Sfx", [.. recordings]) { IsSequence = true });
        var before = 0f;
        for (var i = 0; i < 20; i++)
        {
            var volume = PlayAndMeasure("Chance");
            Assert.NotEqual(before, volume, 0.05f);
            before = volume;
        }
        Assert.Equal(0.2f, PlayAndMeasure("Scale"), 0.02f);
        Assert.Equal(0.4f, PlayAndMeasure("Scale"), 0.02f);
        world.Audio.Find("Scale")!.ResetSequence();
        Assert.Equal(0.2f, PlayAndMeasure("Scale"), 0.02f);

        float PlayAndMeasure(string item)
        {
            Step();
            world.Audio.Play(item);
            return PeakVolume();
        }
    }

    [Fact]
    public void A_sound_with_a_higher_pitch_is_shorter()
    {
        var recording = CreateRecording(0.5f);
        recording.PitchShift = 12;
        AddBank(new AudioItem("High", "Sfx", [recording]));
        world.Audio.Play("High");
        Render(0.06f);
        Assert.False(world.Audio.IsPlaying("High"));
    }

    [Fact]
    public void An_echo_is_audible_and_its_volume_can_be_set_by_name()
    {
        AddBank(CreateItem("Hit", 0.5f));
        var group = world.Audio.GetOrAddCategory("Sfx");
        var echo = group.Add(new Echo(0.2f));
        group.Mixer.Expose("WetMix", value => echo.Volume = value);
        Assert.True(group.Mixer.SetFloat("WetMix", 1));
        Assert.False(group.Mixer.SetFloat("Unknown", 1));
        world.Audio.Play("Hit");
        Render(0.15f);
        Assert.InRange(PeakVolume(), 0.1f, 0.6f);
    }

    [Theory]
    [InlineData("What? A visitor! I was not asleep."), InlineData("Was? Besuch! Ich habe nicht geschlafen."),
        InlineData("क्या? मेहमान! मैं सोया नहीं था।")]
    [InlineData("42"), InlineData("..."), InlineData("")]
    public void A_voice_speaks_any_text(string text)
    {
        var speech =
            VoiceSynthesizer.Speak(new Speaker(Pitch: 148, Size: 1, Pace: 5, Melody: 3, Growl: 0.3, Breath: 0.3), text);
        Assert.All(speech, sample => Assert.True(float.IsFinite(sample)));
        Assert.InRange(speech.Length / (double)Sound.Rate, text.Length / 60.0, 6);
        if (text.Any(char.IsLetterOrDigit))
            Assert.InRange(speech.Max(Math.Abs), 0.1f, 1);
    }

    /// <summary>Creates a sound of a tenth of a second with a constant value.</summary>
    static AudioSubItem CreateRecording(float value)
    {
        var sound = Task.FromResult(Sound.From([.. Enumerable.Repeat(value, Sound.Rate / 10)], 1));
        return new AudioSubItem(() => sound);
    }

    static AudioItem CreateItem(string id, float value) => new(id, "Sfx", [CreateRecording(value)]);

    static AudioBank AddBank(params AudioItem[] items) =>
        new SceneObject("Bank").Add<AudioBank>(bank => bank.Categories.Add(new AudioCategory("Sfx", [.. items])));

    void Step() => world.Step(0.1f);

    float PeakVolume() => Render(0.3f).Max(Math.Abs);

    float[] Render(float seconds)
    {
        var samples = new float[(int)(seconds * Sound.Rate) * 2];
        world.Audio.Mixer.Render(samples);
        return samples;
    }
}
