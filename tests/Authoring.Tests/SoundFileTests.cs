/*
 * Measures each file in one audio folder and turns every broken limit into a line of text. The
 * folder decides the checks: Music and Ambience count as loops and are tested where they start
 * over, while the other folders are tested for a late start and an abrupt end. The files are
 * measured in parallel, and the test fails once per folder with the complete list of faults.
 */
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;
using Korvu.Records.Content;

namespace Korvu.Authoring.Tests;

public class SoundFileTests
{
    [Theory]
    [InlineData("UI", -22), InlineData("Sfx", -15), InlineData("Spells", -15), InlineData("Cards", -19),
        InlineData("Voice", -18)]
    [InlineData("Music", -18), InlineData("Ambience", -30)]
    public void Sound_files_have_no_audible_faults(string folder, double maxLufs)
    {
        var isLoop = folder is "Music" or "Ambience";
        var filePaths = Directory.GetFiles(Path.Combine(ContentFiles.DefaultFolder, "audio", folder));
        Assert.NotEmpty(filePaths);
        var faults = filePaths.AsParallel().SelectMany(filePath =>
        {
            var clip = Clip.Load(filePath);
            // A loop is judged by the average of its first 20 seconds, any other sound by its
            // loudest moment, searched in steps of 0.05 s.
            var lufs = isLoop ? Loudness.GetAverage(clip.CopyRange(0, 20 * Sound.SampleRate))
                : Loudness.GetMaximum(clip, stepSeconds: 0.05);
            var startSeconds = ClipMeasurement.GetSecondsUntilAudible(clip, decibelsBelowPeak: 30);
            // One file can yield several faults. The click test takes the last SampleRate / 1000
            // samples of each channel, which is one millisecond, and compares the largest absolute
            // value with the limit.
            return new (bool IsFault, string Description)[]
            {
                (ClipMeasurement.GetPeakDecibels(clip) > -0.9, "clips"),
                (lufs > maxLufs, $"has {lufs:F1} LUFS"),
                (!isLoop && startSeconds > 0.07, $"starts after {startSeconds:F2} s"),
                (!isLoop && clip.Channels.Max(channel => channel.TakeLast(Sound.SampleRate / 1000).Max(Math.Abs))
                    > Decibels.ToGain(-55), "ends in a click"),
                (isLoop && LoopSeam.MeasureAbruptnessInDecibels(clip) > 6, "clicks where it starts over"),
            }.Where(fault => fault.IsFault).Select(fault => $"{Path.GetFileName(filePath)} {fault.Description}");
        });
        // Sorting keeps the list the same from run to run although the files finish in any order.
        Assert.Equal([], faults.Order());
    }
}
