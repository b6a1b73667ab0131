using Korvu.Server.Economy;
using Korvu.Server.Players;

namespace Korvu.Server.Functions;

/// <summary>Tells the player's quests, new ones when their time has come.</summary>
public sealed class GetQuestData(PlayerStore players, QuestBoard quests) : PlayerFunction(players)
{
    protected override object? Run(Player player) => quests.Refresh(player);
}
