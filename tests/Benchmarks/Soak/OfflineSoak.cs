using System.Diagnostics;
using Korvu.Game.Tests.Battle;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Plays match after match against the computer in this process. Every error that the game logs counts as a fault.
/// </summary>
static class OfflineSoak
{
    public static int Run(int matches)
    {
        var (output, watch, faults) = (Console.Out, Stopwatch.StartNew(), 0);
        Console.SetOut(TextWriter.Null);
        for (var i = 0; i < matches; i++)
        {
            using var complaints = new StringWriter();
            Console.SetError(complaints);
            using var game = new MatchTable();
            game.Account.CurrentPlayerDeck = Rookie.DeckOf(i % 6);
            game.Account.aiDeck = i % 7 == 6 ? null : Rookie.DeckOf(i % 7);
            game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
            game.PlayUntil(() => game.IsMatchOver, seconds: 6000);
            var fault = string.Concat(complaints.ToString().Split('\n').Where(SoakCommand.IsComplaint))
                + MatchLog.FindDifference(game.Log!.Referee, game.Log.Shown);
            if (fault.Length == 0)
                continue;
            faults++;
            output.WriteLine($"Match {i}: {fault}; {AgainCommand.Keep($"offline-{i}", game.Recorder!.Script?.Write())}");
        }
        output.WriteLine($"{matches} matches against the computer in {watch.Elapsed.TotalSeconds:N0} s, {faults} with a fault");
        return faults == 0 ? 0 : 1;
    }
}
