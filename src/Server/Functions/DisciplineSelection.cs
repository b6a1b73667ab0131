using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Sets the discipline of a new Korvu, and grants the basic cards of this discipline.</summary>
public sealed class DisciplineSelection(PlayerStore players, GameData data, Rewards rewards)
    : PlayerFunction<SelectDisciplineRequestData>(players)
{
    protected override object? Run(Player player, SelectDisciplineRequestData request)
    {
        var creature = player.Creatures.Get(request.korvuID);
        if (creature.hasCompletedKorvuCreation)
            throw new Refusal("This Korvu has its discipline.");
        if (!data.Disciplines.TryGetValue(request.disciplineID, out var discipline))
            throw new Refusal("There is no such discipline.");
        // Some Korvu are granted with a discipline, and the player cannot choose another one.
        if (creature.diciplineID >= 0 ? creature.diciplineID != discipline.id
            : discipline.levelRequirement > player.Level)
            throw new Refusal("This discipline is not open to you yet.");

        creature.diciplineID = discipline.id;
        creature.hasCompletedKorvuCreation = true;
        player.QuestProgress.AddAccepted(GameEnums.QuestTrackedStat.CollectNewKavomari);
        return new SelectDisciplineResultData
        {
            newCards = [.. from card in data.Cards.Values
                           where card.baseDisciplineCard && card.cardSetID == discipline.id
                           let missingCount = card.maxCopies - player.Cards.Count(new CardID(card.currentId, false))
                           // The game shows each copy separately, so each is a reward of its own.
                           from _ in Enumerable.Range(0, Math.Max(0, missingCount))
                           select rewards.GrantCard(player, new CardID(card.currentId, false))],
        };
    }
}
