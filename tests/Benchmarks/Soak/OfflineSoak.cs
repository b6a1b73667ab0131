using System.Diagnostics;
using Korvu.Game.Tests.Battle;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Plays matches against the computer and reports errors, and where the match that the player saw differs from the
/// referee's copy.
/// </summary>
static class OfflineSoak
{
    const int DisciplineMasterCount = 6;

    public static int Run(int matchCount)
    {
        var (output, stopwatch, faultyMatchCount) = (Console.Out, Stopwatch.StartNew(), 0);
        Console.SetOut(TextWriter.Null);
        for (var i = 0; i < matchCount; i++)
        {
            using var errors = new StringWriter();
            Console.SetError(errors);
            using var game = new MatchFixture();
            game.PlayerData.CurrentPlayerDeck = TestPlayerDataForMatch.GetMasterDeck(i % DisciplineMasterCount);
            var computerMasterIndex = i % (DisciplineMasterCount + 1);
            // In every seventh match, the computer is no master: it has no deck and gets random cards.
            game.PlayerData.aiDeck = computerMasterIndex == DisciplineMasterCount
                ? null : TestPlayerDataForMatch.GetMasterDeck(computerMasterIndex);
            game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
            game.PlayUntil(() => game.IsMatchOver, timeoutGameSeconds: 6000);
            var fault = string.Concat(errors.ToString().Split('\n').Where(SoakCommand.IsUnexpectedError))
                + MatchLog.FindDifference(game.Log!.RefereeStates, game.Log.ShownStates);
            if (fault.Length == 0)
                continue;
            faultyMatchCount++;
            output.WriteLine($"Match {i}: {fault}; "
                + ReplayCommand.SaveMatchAndGetReplayHint($"offline-{i}", game.ReplayRecorder!.Recording?.ToJson()));
        }
        output.WriteLine($"{matchCount} matches against the computer in {stopwatch.Elapsed.TotalSeconds:N0} s, "
            + $"{faultyMatchCount} with a fault");
        return faultyMatchCount == 0 ? 0 : 1;
    }
}
