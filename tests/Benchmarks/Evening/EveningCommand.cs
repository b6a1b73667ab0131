using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;
using Korvu.Game.UI;
using Korvu.Screens.Tests.Tutorial;

namespace Korvu.Benchmarks.Evening;

/// <summary>Lets a tireless player spend an evening with the game, from the first lesson on, and tells what a player would complain of.</summary>
static class EveningCommand
{
    /// <summary>Seconds of the game in a real one. The server has a clock of its own, and needs some time for its answers.</summary>
    const double Speed = 20;

    /// <summary>
    /// Takes the number of matches and a seed; "window" to play with the real pointer in a window; "deck" to play with a deck that he has built by hand; "two" to let
    /// a second game play as well, so that the two meet each other.
    /// </summary>
    public static int Run(string[] args)
    {
        var (matches, seed) = (Number(args, 0, 10), Number(args, 1, 1));
        using var server = new PrivateServer(lessons: 0);
        using var other = args.Contains("two") ? StartOther(server.Address, seed + 1) : null;
        try
        {
            return Play(server.Address, matches, seed, args.Contains("window"), buildsDeck: args.Contains("deck"), hasRival: other is not null, seconds => server.Time.Now += TimeSpan.FromSeconds(seconds));
        }
        finally
        {
            other?.Kill();
        }
    }

    /// <summary>The second game: it takes the address and the seed, and plays until it is ended.</summary>
    public static int RunOther(string[] args) => Play(args[0], int.MaxValue, Number(args, 1, 1), inWindow: false, buildsDeck: false, hasRival: true, static _ => { });

    static int Play(string server, int matches, int seed, bool inWindow, bool buildsDeck, bool hasRival, Action<float> onTime)
    {
        using var world = new World();
        using var window = inWindow ? new GameWindow(world) : null;
        TextLookup.Connect(world);
        InitScene.Open(world, Task.FromResult(server));
        var diary = new Diary(world, window);
        var clock = Stopwatch.StartNew();
        new Regular(world, new Hands(world, Step, inWindow ? RealPointer.Point : null), diary, new Random(seed), hasRival, buildsDeck).Play(matches);
        return diary.Close();

        void Step(float seconds)
        {
            diary.Watch(window is null ? world.Step : window.Step, seconds);
            onTime(seconds);
            if (world.Clock.RealNow / Speed - clock.Elapsed.TotalSeconds is > 0 and var ahead)
                Thread.Sleep(TimeSpan.FromSeconds(ahead));
        }
    }

    static Process StartOther(string server, int seed)
    {
        var other = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Korvu.Benchmarks.dll"), "evening-other", server, $"{seed}"])
        {
            RedirectStandardOutput = true,
        })!;
        var output = Console.Out;
        other.OutputDataReceived += (_, said) => output.WriteLine($"        the other: {said.Data}");
        other.BeginOutputReadLine();
        return other;
    }

    static int Number(string[] args, int index, int otherwise) =>
        int.TryParse(args.ElementAtOrDefault(index), CultureInfo.InvariantCulture, out var number) ? number : otherwise;
}
