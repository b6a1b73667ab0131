using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;
using Korvu.Screens.Tests.Tutorial;

namespace Korvu.Benchmarks.Evening;

/// <summary>
/// The command `evening`. It plays the whole game automatically, from the tutorial on, and reports the faults that it
/// finds.
/// </summary>
static class EveningCommand
{
    /// <summary>
    /// How much faster than real time the game runs. The server is not faster than usual, so at a higher speed its
    /// answers would come too late.
    /// </summary>
    const double Speed = 20;

    /// <summary>
    /// How much lost time the game may make up for after a slow frame, in real seconds. If it made up for more, its
    /// background threads would fall behind.
    /// </summary>
    const double MaxCatchUp = 0.02;

    /// <summary>
    /// The arguments are the number of matches or the hours of game time (such as "8h"), the random seed, and the
    /// number of menu screens to visit between two matches. Three words can follow: "window" plays in a visible window
    /// with the real pointer, "deck" creates a deck card by card, and "two" starts a second game as an opponent.
    /// </summary>
    public static int Run(string[] args)
    {
        var (length, seed) = (args.FirstOrDefault("10"), ParseNumber(args, 1) ?? 1);
        using var server = new PrivateServer(tutorialProgress: 0);
        using var secondGame = args.Contains("two") ? StartSecondGame(server.Address, seed + 1) : null;
        try
        {
            var result = Play(server.Address, seed, inWindow: args.Contains("window"),
                createsDeck: args.Contains("deck"), hasOpponent: secondGame is not null,
                (seconds, matches) => length is [.. var hours, 'h']
                    ? seconds >= double.Parse(hours, CultureInfo.InvariantCulture) * 3600
                    : matches >= int.Parse(length, CultureInfo.InvariantCulture),
                ParseNumber(args, 2), seconds => server.Clock.Now += TimeSpan.FromSeconds(seconds));
            if (secondGame is null)
                return result;
            // When its input closes, the second game finishes its match and prints its report.
            secondGame.StandardInput.Close();
            return secondGame.WaitForExit(TimeSpan.FromMinutes(5)) ? Math.Max(result, secondGame.ExitCode) : 1;
        }
        finally
        {
            secondGame?.Kill();
        }
    }

    /// <summary>
    /// Plays the second game until its input closes. The arguments are the server's address and the random seed.
    /// </summary>
    public static int RunSecondGame(string[] args)
    {
        var inputEnd = Task.Run(Console.In.ReadToEnd);
        // Starts later than the first game, so that the games do not make the same calls at the same time.
        Thread.Sleep(TimeSpan.FromSeconds(10));
        return Play(args[0], ParseNumber(args, 1) ?? 1, inWindow: false, createsDeck: false, hasOpponent: true,
            (_, _) => inputEnd.IsCompleted, visitsBetweenMatches: null, static _ => { });
    }

    /// <param name="isOver">Receives the seconds of game time and the number of matches so far.</param>
    /// <param name="onFrame">Called after each frame with its length in seconds of game time.</param>
    static int Play(string serverAddress, int seed, bool inWindow, bool createsDeck, bool hasOpponent,
        Func<double, int, bool> isOver, int? visitsBetweenMatches, Action<float> onFrame)
    {
        using var world = new World();
        using var window = inWindow ? new GameWindow(world) : null;
        LocalisationSetup.Connect(world);
        GameStarter.Start(world, Task.FromResult(serverAddress));
        var report = new EveningReport(world, window);
        var stopwatch = Stopwatch.StartNew();
        var nextFrameStart = 0.0;
        var input = new PlayerInput(world, Step, inWindow ? SystemPointer.SetState : null);
        new AutomaticPlayer(world, input, report, new Random(seed), hasOpponent, createsDeck)
            .Play(() => isOver(world.Clock.Now, report.MatchCount), visitsBetweenMatches);
        return report.PrintSummary();

        void Step(float seconds)
        {
            report.RunFrame(window is null ? world.RunFrame : window.RunFrame, seconds);
            onFrame(seconds);
            nextFrameStart = Math.Max(nextFrameStart, stopwatch.Elapsed.TotalSeconds - MaxCatchUp) + seconds / Speed;
            var wait = nextFrameStart - stopwatch.Elapsed.TotalSeconds;
            if (wait > 0)
                Thread.Sleep(TimeSpan.FromSeconds(wait));
        }
    }

    static Process StartSecondGame(string serverAddress, int seed)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Korvu.Benchmarks.dll");
        var arguments = new[] { program, "evening-other", serverAddress, $"{seed}" };
        var game = Process.Start(new ProcessStartInfo("dotnet", arguments)
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
        })!;
        var output = Console.Out;
        game.OutputDataReceived += (_, line) => output.WriteLine($"        the other: {line.Data}");
        game.BeginOutputReadLine();
        return game;
    }

    static int? ParseNumber(string[] args, int index) =>
        int.TryParse(args.ElementAtOrDefault(index), CultureInfo.InvariantCulture, out var number) ? number : null;
}
