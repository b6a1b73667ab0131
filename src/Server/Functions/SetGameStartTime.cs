/*
 * Records the server's own UTC time, so the game's clock has no influence. The answer is an empty
 * string even after a Refusal, because WriteAnswer ignores its arguments.
 */
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Stores when the player began a match against the computer.</summary>
public sealed class SetGameStartTime(PlayerStore players, TimeProvider time) : PlayerFunction(players)
{
    protected override object? Run(Player player)
    {
        player.PracticeMatchStart.startTime = time.GetUtcNow().UtcDateTime;
        return null;
    }

    protected override string WriteAnswer(ResultsType results, object? record, string message) => "";
}
