/*
 * Completes the creation of a Korvu. Run makes its checks first, then stores the discipline, marks
 * the Korvu as complete, records the quest progress and fills up the basic cards through
 * Rewards.GrantCard.
 */
using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Sets the discipline of a new Korvu and grants the discipline's basic cards.</summary>
public sealed class DisciplineSelection(PlayerStore players, ContentLookup data, Rewards rewards)
    : PlayerFunction<SelectDisciplineRequestData>(players)
{
    protected override object? Run(Player player, SelectDisciplineRequestData request)
    {
        var korvu = player.OwnedKorvu.Get(request.korvuID);
        if (korvu.hasCompletedKorvuCreation)
            throw new Refusal("This Korvu has its discipline.");
        if (!data.Disciplines.TryGetValue(request.disciplineID, out var discipline))
            throw new Refusal("There is no such discipline.");
        // Some Korvu come with a discipline, which the player cannot change.
        var isAvailable = korvu.diciplineID >= 0 ? korvu.diciplineID == discipline.id
            : discipline.levelRequirement <= player.Level;
        // A Korvu that came with discipline 4 accepts only 4, whatever the player's level. One
        // with -1 accepts any discipline whose level requirement the player has reached.
        if (!isAvailable)
            throw new Refusal("This discipline is not open to you yet.");

        korvu.diciplineID = discipline.id;
        // From now on, the first check refuses this Korvu, so its discipline is chosen only once.
        korvu.hasCompletedKorvuCreation = true;
        player.PendingQuestProgress.AddConfirmed(GameEnums.QuestTrackedStat.CollectNewKavomari);
        // Each missing plain copy becomes a reward of its own: with a maximum of 3 and one copy
        // owned, two are granted. Math.Max covers players who own more than the maximum, because
        // Enumerable.Range throws on a negative count.
        return new SelectDisciplineResultData
        {
            newCards = [.. from card in data.Cards.Values
                           where card.baseDisciplineCard && card.cardSetID == discipline.id
                           let cardId = new CardID(card.currentId, _isGold: false)
                           let missingCopies = card.maxCopies - player.Cards.Count(cardId)
                           from _ in Enumerable.Range(0, Math.Max(0, missingCopies))
                           select rewards.GrantCard(player, cardId)],
        };
    }
}
