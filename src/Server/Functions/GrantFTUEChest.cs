using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Grants the tutorial's chest, once.</summary>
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

    protected override string Answer(ResultsType results, object? record, string message) => RecordJson.Write(record!);
}
