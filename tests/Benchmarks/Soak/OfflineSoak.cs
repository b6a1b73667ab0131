using System.Diagnostics;
using Korvu.Game.Tests.Battle;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Plays many matches against the computer. Counts those in which the game logs an error, or in which the player sees
/// another state than the referee.
/// </summary>
static class OfflineSoak
{
    public static int Run(int matchCount)
    {
        var (output, stopwatch, faultyMatches) = (Console.Out, Stopwatch.StartNew(), 0);
        Console.SetOut(TextWriter.Null);
        for (var i = 0; i < matchCount; i++)
        {
            using var errors = new StringWriter();
            Console.SetError(errors);
            using var game = new MatchFixture();
            game.Account.CurrentPlayerDeck = TestMatchAccount.GetMasterDeck(i % 6);
            // Without a deck, the computer gets random cards.
            game.Account.aiDeck = i % 7 == 6 ? null : TestMatchAccount.GetMasterDeck(i % 7);
            game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
            game.PlayUntil(() => game.IsMatchOver, seconds: 6000);
            var fault = string.Concat(errors.ToString().Split('\n').Where(SoakCommand.IsUnexpectedError))
                + MatchLog.FindDifference(game.Log!.RefereeStates, game.Log.ShownStates);
            if (fault.Length == 0)
                continue;
            faultyMatches++;
            output.WriteLine($"Match {i}: {fault}; "
                + ReplayCommand.Save($"offline-{i}", game.Recorder!.Script?.ToJson()));
        }
        output.WriteLine($"{matchCount} matches against the computer in {stopwatch.Elapsed.TotalSeconds:N0} s, "
            + $"{faultyMatches} with a fault");
        return faultyMatches == 0 ? 0 : 1;
    }
}
