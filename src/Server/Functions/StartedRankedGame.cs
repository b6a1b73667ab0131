using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Remembers a ranked match, which counts as lost unless its result comes in.</summary>
public sealed class StartedRankedGame(PlayerStore players) : PlayerFunction(players)
{
    protected override object? Run(Player player)
    {
        player.RankedConnection.isConnectedToRankedGame = true;
        return null;
    }
}
