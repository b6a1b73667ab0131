using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;
using Korvu.Screens.Tests.Tutorial;

namespace Korvu.Benchmarks.Evening;

/// <summary>
/// Lets a tireless player spend an evening with the game, from the first lesson on, and tells what a player would
/// complain of.
/// </summary>
static class EveningCommand
{
    /// <summary>
    /// Seconds of the game in a real one. The server has a clock of its own, and needs some time for its answers.
    /// </summary>
    const double Speed = 20;

    /// <summary>Real seconds that a slow frame may take from the next ones.</summary>
    const double MostHurry = 0.02;

    /// <summary>
    /// Takes the number of matches, or the hours of the game as in "8h", then a seed, and how many screens to visit
    /// between two matches. "window" plays with the real pointer in a window; "deck" with a deck that he has built by
    /// hand; with "two" a second game plays as well, so that the two meet each other.
    /// </summary>
    public static int Run(string[] args)
    {
        var (amount, seed) = (args.FirstOrDefault("10"), Number(args, 1) ?? 1);
        using var server = new PrivateServer(lessons: 0);
        using var other = args.Contains("two") ? StartOther(server.Address, seed + 1) : null;
        try
        {
            var outcome = Play(server.Address, seed, inWindow: args.Contains("window"),
                buildsDeck: args.Contains("deck"), hasRival: other is not null,
                (now, matches) => amount is [.. var hours, 'h']
                    ? now >= double.Parse(hours, CultureInfo.InvariantCulture) * 3600
                    : matches >= int.Parse(amount, CultureInfo.InvariantCulture),
                Number(args, 2), seconds => server.Time.Now += TimeSpan.FromSeconds(seconds));
            if (other is null)
                return outcome;
            // He plays his match to the end, and tells what he has seen.
            other.StandardInput.Close();
            return other.WaitForExit(TimeSpan.FromMinutes(5)) ? Math.Max(outcome, other.ExitCode) : 1;
        }
        finally
        {
            other?.Kill();
        }
    }

    /// <summary>The second game: it takes the address and the seed, and plays until its input is closed.</summary>
    public static int RunOther(string[] args)
    {
        var end = Task.Run(Console.In.ReadToEnd);
        // Nobody starts two games on one machine in the same second.
        Thread.Sleep(TimeSpan.FromSeconds(10));
        return Play(args[0], Number(args, 1) ?? 1, inWindow: false, buildsDeck: false, hasRival: true,
            (_, _) => end.IsCompleted, visits: null, static _ => { });
    }

    /// <param name="isOver">Hears the seconds of the game and the number of matches.</param>
    static int Play(string server, int seed, bool inWindow, bool buildsDeck, bool hasRival,
        Func<double, int, bool> isOver, int? visits, Action<float> onTime)
    {
        using var world = new World();
        using var window = inWindow ? new GameWindow(world) : null;
        TextLookup.Connect(world);
        InitScene.Open(world, Task.FromResult(server));
        var diary = new Diary(world, window);
        var (clock, due) = (Stopwatch.StartNew(), 0.0);
        new Regular(world, new Hands(world, Step, inWindow ? RealPointer.Point : null), diary,
            new Random(seed), hasRival, buildsDeck)
            .Play(() => isOver(world.Clock.Now, diary.Matches), visits);
        return diary.Close();

        void Step(float seconds)
        {
            diary.Watch(window is null ? world.Step : window.Step, seconds);
            onTime(seconds);
            // Time that is lost stays lost: in a hurry the game would leave behind what it does on other threads.
            due = Math.Max(due, clock.Elapsed.TotalSeconds - MostHurry) + seconds / Speed;
            if (due - clock.Elapsed.TotalSeconds is > 0 and var ahead)
                Thread.Sleep(TimeSpan.FromSeconds(ahead));
        }
    }

    static Process StartOther(string server, int seed)
    {
        var other =
            Process.Start(new ProcessStartInfo("dotnet",
                [Path.Combine(AppContext.BaseDirectory, "Korvu.Benchmarks.dll"), "evening-other", server, $"{seed}"])
            {
                RedirectStandardInput = true, RedirectStandardOutput = true,
            })!;
        var output = Console.Out;
        other.OutputDataReceived += (_, said) => output.WriteLine($"        the other: {said.Data}");
        other.BeginOutputReadLine();
        return other;
    }

    static int? Number(string[] args, int index) =>
        int.TryParse(args.ElementAtOrDefault(index), CultureInfo.InvariantCulture, out var number) ? number : null;
}
