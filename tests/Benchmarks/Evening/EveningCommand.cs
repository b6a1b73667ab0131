using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;
using Korvu.Screens.Tests.Tutorial;

namespace Korvu.Benchmarks.Evening;

/// <summary>
/// Plays the game for an evening, from the first lesson on, and reports everything that a player would complain about.
/// </summary>
static class EveningCommand
{
    /// <summary>
    /// How much faster than real time the game runs. The server runs in real time, so a higher speed would not leave it
    /// enough time to answer.
    /// </summary>
    const double Speed = 20;

    /// <summary>How many real seconds of a slow frame the next frames may make up for.</summary>
    const double MostHurry = 0.02;

    /// <summary>
    /// Takes the number of matches, or hours of game time as in "8h"; then a seed; then how many screens to visit
    /// between two matches. "window" plays in a window with the real pointer, "deck" plays with a deck that is built
    /// card by card, and "two" starts a second game, so that the two players meet each other.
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
            // This makes it finish its match and print its report.
            other.StandardInput.Close();
            return other.WaitForExit(TimeSpan.FromMinutes(5)) ? Math.Max(outcome, other.ExitCode) : 1;
        }
        finally
        {
            other?.Kill();
        }
    }

    /// <summary>The second game. It takes the address and the seed, and plays until its input closes.</summary>
    public static int RunOther(string[] args)
    {
        var end = Task.Run(Console.In.ReadToEnd);
        // Two people never start their games in the same second.
        Thread.Sleep(TimeSpan.FromSeconds(10));
        return Play(args[0], Number(args, 1) ?? 1, inWindow: false, buildsDeck: false, hasRival: true,
            (_, _) => end.IsCompleted, visits: null, static _ => { });
    }

    /// <param name="isOver">Receives the seconds of game time and the number of matches so far.</param>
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
            // Lost time is not made up for completely. Otherwise the game would run ahead of the work on its other
            // threads.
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
