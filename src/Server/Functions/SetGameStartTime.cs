using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// Stores the start time of a match against the computer. The server itself stores that of a match between players.
/// </summary>
public sealed class SetGameStartTime(PlayerStore players, TimeProvider time) : PlayerFunction(players)
{
    protected override object? Run(Player player)
    {
        player.GameStart.startTime = time.GetUtcNow().UtcDateTime;
        return null;
    }

    protected override string Answer(ResultsType results, object? record, string message) => "";
}
