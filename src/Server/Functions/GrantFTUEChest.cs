using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Gives the player the chest of the tutorial, but only once.</summary>
public sealed class GrantFTUEChest(PlayerStore players, MatchChests chests) : PlayerFunction<int>(players)
{
    protected override object? Run(Player player, int creatureId)
    {
        if (player.Milestones.TutorialChestGranted)
            return null;
        var chest = chests.GiveForTutorial(player, creatureId);
        player.Milestones.TutorialChestGranted = chest != null;
        return chest;
    }

    protected override string WriteAnswer(ResultsType results, object? record, string message) =>
        RecordJson.Write(record!);
}
