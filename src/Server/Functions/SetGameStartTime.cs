using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Notes that a match begins now. It counts for one against the computer; of others the rooms know.</summary>
public sealed class SetGameStartTime(PlayerStore players, TimeProvider time) : PlayerFunction(players)
{
    protected override object? Run(Player player)
    {
        player.GameStart.startTime = time.GetUtcNow().UtcDateTime;
        return null;
    }

    protected override string Answer(ResultsType results, object? record, string message) => "";
}
