/*
 * Passes a quest's type and id to QuestBoard.Reroll. A forced reroll needs both the flag in the
 * request and the server's DeveloperFunctions option; otherwise force is false.
 */
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class RerollQuest(PlayerStore players, QuestBoard quests, ServerOptions options)
    : PlayerFunction<RerollQuestRequestData>(players)
{
    protected override object? Run(Player player, RerollQuestRequestData request) =>
        quests.Reroll(player, (QuestTypes)request.questType, request.questIDToReroll,
            force: request.forceReroll && options.DeveloperFunctions);
}
