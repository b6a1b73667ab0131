using Korvu.Records;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Takes the rank that an abandoned ranked match costs, and tells where the player stands.</summary>
public sealed class CheckRankedDisconnect(PlayerStore players) : PlayerFunction(players)
{
    protected override object? Run(Player player)
    {
        player.SettleAbandonedMatch();
        return player.Core;
    }

    protected override string Answer(ResultsType results, object? record, string message) => RecordJson.Write(record!);
}
