using Korvu.Records;
using Korvu.Server.Accounts;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Tells what the player's last visit left unfinished.</summary>
public sealed class CheckUserData(PlayerStore players, AccountStore accounts) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        var linked = await accounts.IsLinkedAsync(playerId);
        return RecordJson.Write(await players.ChangeAsync(playerId, player =>
        {
            var interrupted = player.Milestones.OnlineMatch is { IsOver: false };
            if (interrupted)
            {
                player.Milestones.OnlineMatch!.IsOver = true;
                player.GameStart.startTime = default;
            }
            return new BrokenInternetData
            {
                disconnectedDuringGame = interrupted,
                unfinishedKorvuCreation = [.. player.Creatures.All.Where(creature => !creature.hasCompletedKorvuCreation)
                    .Select(creature => creature.kavomariID)],
                accountLinked = linked,
            };
        }));
    }
}
