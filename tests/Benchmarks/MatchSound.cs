using Korvu.Authoring.Sounds.Signal;
using Korvu.Engine.Audio;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Game.Showroom;
using Korvu.Game.Tests.Battle;
using Korvu.Gameplay;

namespace Korvu.Benchmarks;

/// <summary>
/// Plays a minute and a half of a match on the screen, tapes what it sounds like, and says how loud each category is.
/// The tape stays beside the program, for ears and spectrograms.
/// </summary>
public sealed class MatchSound : IBenchmark
{
    const double Seconds = 90;
    const int FramesPerSecond = 30;

    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world, "Match", 640, 360);
        world.Audio.IsHeard = true;
        Exhibits.All["battle"](new Game.Showroom.Room(world));
        var tapes = new[] { "Music", "Ambience", "Sfx", "UI", "Voice" }.Select(category => (Name: category, Tape: world.Audio.Category(category).Add(new Tape())))
            .ToList();
        tapes.Insert(0, ("Everything", world.Audio.Mixer.Output.Add(new Tape())));
        var heard = new SortedDictionary<string, int>();
        world.Audio.Played += (item, _) => heard[item] = heard.GetValueOrDefault(item) + 1;

        var robot = new Robot();
        var samples = new float[Sound.Rate / FramesPerSecond * 2];
        while (world.Clock.Now < Seconds)
        {
            window.Step(1f / FramesPerSecond);
            if (GameplayService.Instance?.gameplayController is not null)
                robot.Play();
            world.Audio.Mixer.Render(samples);
        }

        tapes[0].Tape.Clip.Save(Path.Combine(AppContext.BaseDirectory, "match.ogg"), quality: 6);
        return string.Join("\n  ", tapes.Select(tape => FormattableString.Invariant(
            $"{tape.Name}: {Loudness.Integrated(tape.Tape.Clip):F1} LUFS, loudest moment {Loudness.Loudest(tape.Tape.Clip, step: 0.05):F1}, peak {Measure.Peak(tape.Tape.Clip):F1} dB"))
            .Append(string.Join(", ", heard.Select(item => $"{item.Key} {item.Value}"))));
    }

    /// <summary>Keeps whatever passes.</summary>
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

        protected override void Apply(Span<float> block) => samples.AddRange(block);
    }
}
