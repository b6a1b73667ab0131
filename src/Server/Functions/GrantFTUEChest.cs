using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Gives the player the chest of the tutorial, but only once.</summary>
public sealed class GrantFTUEChest(PlayerStore players, MatchChests chests) : PlayerFunction<int>(players)
{
    protected override object? Run(Player player, int korvuId)
    {
        if (player.ServerNotes.TutorialChestGranted)
            return null;
        var reward = chests.GiveForTutorial(player, korvuId);
        player.ServerNotes.TutorialChestGranted = reward != null;
        return reward;
    }

    // The game expects the reward itself, not a ResultsData that contains it.
    protected override string WriteAnswer(ResultsType results, object? record, string message) =>
        RecordJson.Write(record!);
}
