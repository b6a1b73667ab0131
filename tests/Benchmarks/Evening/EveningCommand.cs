using System.Diagnostics;
using System.Globalization;
using Korvu.Engine.Windows;
using Korvu.Game.Startup;
using Korvu.Game.Tests.Backend;
using Korvu.Game.Tests.UI;
using Korvu.Screens.Tests.Tutorial;

namespace Korvu.Benchmarks.Evening;

/// <summary>Plays the whole game automatically and reports faults.</summary>
static class EveningCommand
{
    /// <summary>If the game ran faster, the server's answers would come too late.</summary>
    const double GameSpeed = 20;

    public static int Run(string[] args)
    {
        var (matchesOrHours, seed) = (args.FirstOrDefault("10"), ParseNumber(args, 1) ?? 1);
        using var server = new TemporaryServer(completedTutorialStages: 0);
        using var secondGame = args.Contains("two") ? StartSecondGame(server.Address, seed + 1) : null;
        try
        {
            var result = Play(server.Address, seed, inWindow: args.Contains("window"),
                createsDeckFirst: args.Contains("deck"), isOtherGameRunning: secondGame is not null,
                isOver: (elapsedGameSeconds, matchCount) => matchesOrHours is [.. var hours, 'h']
                    ? elapsedGameSeconds >= double.Parse(hours, CultureInfo.InvariantCulture) * 3600
                    : matchCount >= int.Parse(matchesOrHours, CultureInfo.InvariantCulture),
                menuVisitsBetweenMatches: ParseNumber(args, 2),
                onFrame: frameSeconds => server.Clock.Now += TimeSpan.FromSeconds(frameSeconds));
            if (secondGame is null)
                return result;
            // When this stream closes, the second game finishes its match and prints its report.
            secondGame.StandardInput.Close();
            return secondGame.WaitForExit(TimeSpan.FromMinutes(5)) ? Math.Max(result, secondGame.ExitCode) : 1;
        }
        finally
        {
            secondGame?.Kill();
        }
    }

    public static int RunAsSecondGame(string[] args)
    {
        var inputEnd = Task.Run(Console.In.ReadToEnd);
        Thread.Sleep(TimeSpan.FromSeconds(10));
        return Play(serverAddress: args[0], seed: ParseNumber(args, 1) ?? 1, inWindow: false, createsDeckFirst: false,
            isOtherGameRunning: true, isOver: (_, _) => inputEnd.IsCompleted, menuVisitsBetweenMatches: null,
            onFrame: static _ => { });
    }

    static int Play(string serverAddress, int seed, bool inWindow, bool createsDeckFirst, bool isOtherGameRunning,
        Func<double, int, bool> isOver, int? menuVisitsBetweenMatches, Action<float> onFrame)
    {
        using var world = new World();
        using var window = inWindow ? new GameWindow(world) : null;
        LocalisationSetup.ConnectTextsTo(world);
        GameStarter.Start(world, Task.FromResult(serverAddress));
        var report = new EveningReport(world, window);
        var stopwatch = Stopwatch.StartNew();
        var nextFrameStart = 0.0;
        var input = new PlayerInput(world, RunFrame, inWindow ? SystemPointer.SetState : null);
        new AutomaticPlayer(world, input, report, new Random(seed), isOtherGameRunning, createsDeckFirst)
            .Play(() => isOver(world.Clock.Now, report.MatchCount), menuVisitsBetweenMatches);
        return report.PrintSummary();

        void RunFrame(float frameSeconds)
        {
            report.MeasureFrame(window is null ? world.RunFrame : window.RunFrame, frameSeconds);
            onFrame(frameSeconds);
            // Without this limit, a long delay would be followed by many frames without a pause.
            const double maxSecondsToCatchUp = 0.02;
            nextFrameStart = Math.Max(nextFrameStart, stopwatch.Elapsed.TotalSeconds - maxSecondsToCatchUp)
                + frameSeconds / GameSpeed;
            var realSecondsLeft = nextFrameStart - stopwatch.Elapsed.TotalSeconds;
            // The game's background threads need the pauses to keep up.
            if (realSecondsLeft > 0)
                Thread.Sleep(TimeSpan.FromSeconds(realSecondsLeft));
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
