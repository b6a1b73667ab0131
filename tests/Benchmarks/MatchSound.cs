using System.Diagnostics;
using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tests.Battle;

namespace Korvu.Benchmarks;

/// <summary>
/// Records the sound of ninety seconds of a match in which the players also use emotes. Reports how loud each category
/// is and how long mixing takes. The recording is saved beside the program, to listen to or to view as a spectrogram.
/// </summary>
public sealed class MatchSound : IBenchmark
{
    const double Seconds = 90;
    const int FramesPerSecond = 30, SecondsBetweenEmotes = 7, Emotes = 6;

    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world, "Match", 640, 360);
        world.Audio.HasOutput = true;
        Exhibits.Open("battle", world);
        var tapes = new[] { "Music", "Ambience", "Sfx", "UI",
            "Voice" }.Select(category => (Name: category, Tape: world.Audio.GetOrAddCategory(category).Add(new Tape())))
            .ToList();
        // The final mix, after the limiter.
        var all = new Tape();
        tapes.Insert(0, ("Everything", all));
        var heard = new SortedDictionary<string, int>();
        world.Audio.Played += (item, _) => heard[item] = heard.GetValueOrDefault(item) + 1;

        var robot = new Robot();
        var samples = new float[Sound.Rate / FramesPerSecond * 2];
        var (emotes, mixing, longest, blocks) = (0, TimeSpan.Zero, TimeSpan.Zero, 0);
        while (world.Clock.Now < Seconds)
        {
            window.Step(1f / FramesPerSecond);
            if (GameplayService.Instance?.gameplayController is not null)
                robot.Play();
            if (world.Clock.Now > (emotes + 2) * SecondsBetweenEmotes && world.Find<EmoteManager>() is { } talk)
            {
                var emote = emotes++ / 2 % Emotes;
                if (emotes % 2 == 0)
                    talk.PlayEmote(emote);
                else
                    talk.UI_SelectEmote(emote);
            }
            var start = Stopwatch.GetTimestamp();
            world.Audio.Mixer.Render(samples);
            var taken = Stopwatch.GetElapsedTime(start);
            all.Keep(samples);
            (mixing, longest, blocks) = (mixing + taken, taken > longest ? taken : longest, blocks + 1);
        }

        tapes[0].Tape.Clip.Save(Path.Combine(AppContext.BaseDirectory, "match.ogg"), quality: 6);
        return string.Join("\n  ", tapes.Select(tape => FormattableString.Invariant(
            $"{tape.Name}: {Loudness.Integrated(tape.Tape.Clip):F1} LUFS, loudest moment {Loudness.Loudest(tape.Tape.Clip, step: 0.05):F1}, peak {Measure.Peak(tape.Tape.Clip):F1} dB"))
            .Append(FormattableString.Invariant(
                $"A block of {1000.0 / FramesPerSecond:F1} ms takes {mixing.TotalMilliseconds / blocks:F2} ms to mix, the slowest {longest.TotalMilliseconds:F1} ms"))
            .Append(string.Join(", ", heard.Select(item => $"{item.Key} {item.Value}"))));
    }

    /// <summary>Records everything that passes through it.</summary>
    sealed class Tape : MixerEffect
    {
        readonly List<float> samples = [];

        public Clip Clip
        {
            get
            {
                var clip = new Clip(samples.Count / 2);
                for (var i = 0; i < clip.Length; i++)
                    (clip.Left[i], clip.Right[i]) = (samples[i * 2], samples[i * 2 + 1]);
                return clip;
            }
        }

        public void Keep(ReadOnlySpan<float> heard) => samples.AddRange(heard);

        protected override void Apply(Span<float> block) => Keep(block);
    }
}
