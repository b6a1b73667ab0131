using Korvu.Server.Economy;
using Korvu.Server.Players;

namespace Korvu.Server.Functions;

/// <summary>Replaces the player's expired quests and returns all of the player's quests.</summary>
public sealed class GetQuestData(PlayerStore players, QuestBoard quests) : PlayerFunction(players)
{
    protected override object? Run(Player player) => quests.Refresh(player);
}
