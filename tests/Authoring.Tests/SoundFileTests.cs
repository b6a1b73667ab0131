using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;
using Korvu.Records.Content;

namespace Korvu.Authoring.Tests;

public class SoundFileTests
{
    /// <summary>
    /// The loudness is in LUFS. For loops it is the average of the first twenty seconds, for other sounds the maximum.
    /// </summary>
    [Theory]
    [InlineData("UI", -22), InlineData("Sfx", -15), InlineData("Spells", -15), InlineData("Cards", -19),
        InlineData("Voice", -18)]
    [InlineData("Music", -18), InlineData("Ambience", -30)]
    public void No_sound_is_too_loud_distorted_late_or_cut_off(string folder, double maxLoudness)
    {
        var isLoop = folder is "Music" or "Ambience";
        var files = Directory.GetFiles(Path.Combine(ContentFiles.DefaultFolder, "audio", folder));
        Assert.NotEmpty(files);
        var faults = files.AsParallel().SelectMany(file =>
        {
            var clip = Clip.Load(file);
            var loudness = isLoop ? Loudness.GetAverage(clip.CopyRange(0, 20 * Sound.SampleRate))
                : Loudness.GetMaximum(clip, stepSeconds: 0.05);
            var start = ClipMeasurement.FindStart(clip, belowPeak: 30);
            return new (bool IsFault, string Description)[]
            {
                (ClipMeasurement.GetPeakDecibels(clip) > -0.9, "clips"),
                (loudness > maxLoudness, $"has {loudness:F1} LUFS"),
                (!isLoop && start > 0.07, $"starts after {start:F2} s"),
                (!isLoop && clip.Sides.Max(side => side.TakeLast(Sound.SampleRate / 1000).Max(Math.Abs))
                    > Decibels.ToGain(-55), "ends in a click"),
                (isLoop && LoopSeam.MeasureAbruptness(clip) > 6, "clicks where it starts over"),
            }.Where(fault => fault.IsFault).Select(fault => $"{Path.GetFileName(file)} {fault.Description}");
        });
        Assert.Equal([], faults.Order());
    }
}
