using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>
/// Stores the start time of a match against the computer. For matches between players, the rooms know it.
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
