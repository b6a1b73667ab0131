using Korvu.Server.Economy;
using Korvu.Server.Players;

namespace Korvu.Server.Functions;

/// <summary>Returns the player's quests and replaces expired ones.</summary>
public sealed class GetQuestData(PlayerStore players, QuestBoard quests) : PlayerFunction(players)
{
    protected override object? Run(Player player) => quests.Refresh(player);
}
