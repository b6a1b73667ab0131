/*
 * Runs the battle exhibit for 90 seconds of world time and pulls its sound from the mixer by hand,
 * one block after each frame. A bot plays the match, and emotes are added at intervals so that
 * they are heard too. Recorders attached to the sound groups collect what passes through each
 * group, while one more recorder is fed with the finished mix. After the loop, the mix is saved
 * and the clip of each recorder is measured for the report.
 */
using System.Diagnostics;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tests.Battle;
using static System.FormattableString;

namespace Korvu.Benchmarks;

/// <summary>
/// Saves the sound of a match as match.ogg in the program's folder, and measures its loudness and the mixing time.
/// </summary>
public sealed class MatchSound : IBenchmark
{
    const double RecordingSeconds = 90;
    const int FramesPerSecond = 30, SecondsBetweenEmotes = 7;

    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world, "Match", 640, 360);
        // Without an audio device, as here, short sounds are skipped by default.
        world.Audio.PlaysShortSounds = true;
        Exhibits.Open("battle", world);
        string[] groupNames = ["Music", "Ambience", "Sfx", "UI", "Voice"];
        var recorders = groupNames
            .Select(name => (Name: name, Recorder: world.Audio.GetOrAddGroup(name).Add(new Recorder())))
            .ToList();
        var mixRecorder = new Recorder();
        // This recorder belongs to no group: the loop below hands it each rendered block. At index
        // 0, its line comes first in the report.
        recorders.Insert(0, ("Everything", mixRecorder));
        var playCounts = new SortedDictionary<string, int>();
        world.Audio.Played += (soundId, _) => playCounts[soundId] = playCounts.GetValueOrDefault(soundId) + 1;

        var bot = new MatchBot();
        // Holds one frame of interleaved stereo. At 48,000 Hz, for example, that is 48,000 / 30 *
        // 2 = 3,200 floats, which matches the step of RunFrame, so sound and game advance at the
        // same pace.
        var block = new float[Sound.SampleRate / FramesPerSecond * 2];
        var (playedEmoteCount, totalMixingTime, longestMixingTime, blockCount) = (0, TimeSpan.Zero, TimeSpan.Zero, 0);
        while (world.Clock.Now < RecordingSeconds)
        {
            window.RunFrame(1f / FramesPerSecond);
            if (GameplayService.Instance?.gameplayController is not null)
                bot.Play();
            // The first emote is due after (0 + 2) * 7 = 14 seconds, the next after 21. While no
            // emote manager exists the count stands still, and overdue emotes then follow at one
            // per frame.
            if (world.Clock.Now > (playedEmoteCount + 2) * SecondsBetweenEmotes
                && world.Find<EmoteManager>() is { } emoteManager)
            {
                // Each emote is played twice: first by the player, then by the opponent.
                var emoteId = playedEmoteCount / 2;
                if (playedEmoteCount % 2 == 0)
                    emoteManager.UI_SelectEmote(emoteId);
                else
                    emoteManager.PlayEmote(emoteId);
                playedEmoteCount++;
            }
            var mixingStart = Stopwatch.GetTimestamp();
            world.Audio.Mixer.Render(block);
            var mixingTime = Stopwatch.GetElapsedTime(mixingStart);
            // Copied after the time was taken, so that the growing recording does not count as
            // mixing.
            mixRecorder.Add(block);
            totalMixingTime += mixingTime;
            longestMixingTime = mixingTime > longestMixingTime ? mixingTime : longestMixingTime;
            blockCount++;
        }

        mixRecorder.Clip.Save(Path.Combine(AppContext.BaseDirectory, "match.ogg"), quality: 6);
        var averageMilliseconds = totalMixingTime.TotalMilliseconds / blockCount;
        string[] lines =
        [
            .. recorders.Select(entry => Describe(entry.Name, entry.Recorder.Clip)),
            Invariant($"A block of {1000.0 / FramesPerSecond:F1} ms takes {averageMilliseconds:F2} ms to mix, ")
                + Invariant($"the slowest {longestMixingTime.TotalMilliseconds:F1} ms"),
            string.Join(", ", playCounts.Select(entry => $"{entry.Key} {entry.Value}")),
        ];
        return string.Join("\n  ", lines);
    }

    static string Describe(string name, Clip clip) =>
        Invariant($"{name}: {Loudness.GetAverage(clip):F1} LUFS, ")
        + Invariant($"loudest moment {Loudness.GetMaximum(clip, stepSeconds: 0.05):F1}, ")
        + Invariant($"peak {ClipMeasurement.GetPeakDecibels(clip):F1} dB");

    sealed class Recorder : MixerEffect
    {
        /// <summary>
        /// Left and right samples alternate, so sample i of the clip is found at i * 2 and i * 2 +
        /// 1.
        /// </summary>
        readonly List<float> samples = [];

        public Clip Clip
        {
            get
            {
                var clip = new Clip(samples.Count / 2);
                for (var i = 0; i < clip.SampleCount; i++)
                    (clip.Left[i], clip.Right[i]) = (samples[i * 2], samples[i * 2 + 1]);
                return clip;
            }
        }

        /// <summary>
        /// AddRange copies the samples, which lets the caller reuse one block for all frames.
        /// </summary>
        public void Add(ReadOnlySpan<float> block) => samples.AddRange(block);

        /// <summary>
        /// Only reads the block, so the recorder does not change the sound of its group.
        /// </summary>
        protected override void Apply(Span<float> block) => Add(block);
    }
}
