/*
 * Grants Zozove, cards and Korvu by changing the given Player, and wraps each grant in a
 * RewardData. GrantChestContents draws an amount of Zozove and hands the chest's card pools to
 * GrantCards, which calls PickCard and then GrantCard for one card at a time. GrantKorvu stands
 * apart from these: it draws a look that the player lacks and stores a Korvu whose creation is
 * still to be completed.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>Adds rewards to a player's data, and returns them for the game to show.</summary>
public sealed class Rewards(ContentLookup data, Random random, TimeProvider time)
{
    DateTime Now => time.GetUtcNow().UtcDateTime;

    public RewardData GrantZozove(Player player, int amount)
    {
        player.Wallet.Earn(VirtualCurrencies.Zozove, amount);
        return new RewardData { rewardType = (int)RewardTypes.Zozove, SimpleInt = new(amount) };
    }

    public RewardData GrantCard(Player player, CardID card, int copyCount = 1) => new()
    {
        rewardType = (int)RewardTypes.Card,
        cardItem = new(player.Cards.Add(card, copyCount, data.Cards[card.id].baseDisciplineCard, Now)),
    };

    /// <summary>Prefers cards that the Korvu in <paramref name="creatures"/> can use.</summary>
    public List<RewardData> GrantCards(Player player, IEnumerable<CardPool> pools,
        IEnumerable<KavomariCharacterPlayfabData> creatures)
    {
        var preferredSetIds = GetUsableCardSetIds(creatures);
        // Each card is granted before the next one is picked, so a card can stop being new, or
        // reach its maximum, within the same chest.
        return [.. from pool in pools
            from _ in Enumerable.Range(0, pool.amountRewarded)
            select GrantCard(player, PickCard(player, pool, preferredSetIds))];
    }

    public List<RewardData> GrantChestContents(Player player, int chestType,
        IEnumerable<KavomariCharacterPlayfabData> creatures)
    {
        player.PendingQuestProgress.AddConfirmed(GameEnums.QuestTrackedStat.ChestsOpened);
        var chest = data.GetChest(chestType);
        // The chances are weights relative to their sum, so they need not add up to 100.
        var zozove = random.Pick(chest.zozoveRewardChances, row => row.chance).amount;
        // The level-up screen expects Zozove first, and then cards.
        return [GrantZozove(player, zozove), .. GrantCards(player, chest.allCardPools, creatures)];
    }

    /// <summary>If the discipline is -1, the player chooses it later.</summary>
    public RewardData GrantKorvu(Player player, int discipline = -1)
    {
        // Without this check, a player who owns every look would keep the loop below running
        // forever.
        if (player.OwnedKorvu.All.Count() == data.KorvuLooks.Count)
            throw new Refusal("You own every Korvu there is.");
        // Players own only a few of the thousands of Korvu, so this loop ends soon.
        Korvu_LocalData look;
        do
            look = random.Pick(data.KorvuLooks);
        while (player.OwnedKorvu.Find(look.id) != null);
        // DisciplineSelection sets the flag later. Until then, CheckUserData lists this Korvu as
        // unfinished.
        var korvu = new KavomariCharacterPlayfabData
        {
            kavomariID = look.id,
            kavomariAttributes = data.GetTraitCardSetIds(look),
            diciplineID = discipline,
            hasCompletedKorvuCreation = false,
        };
        ActiveKorvuSlots.Occupy(player, look.id, data);
        player.OwnedKorvu.Add(korvu);
        return new RewardData
        {
            rewardType = (int)RewardTypes.Korvu,
            korvuItem = new(korvu, player.KorvuSlots.allActiveSlots, discipline),
        };
    }

    /// <summary>
    /// Traits and disciplines are both compared with cardSetID, so one set holds them all: traits 3
    /// and 7 with discipline 12 give 3, 7 and 12. A Korvu without a discipline adds -1.
    /// </summary>
    internal static HashSet<int> GetUsableCardSetIds(IEnumerable<KavomariCharacterPlayfabData> creatures) =>
        creatures.SelectMany(korvu => korvu.kavomariAttributes.Append(korvu.diciplineID)).ToHashSet();

    /// <summary>
    /// Draws the rarity and the gold flag first, and then picks evenly from the first list by
    /// priority that has any cards.
    /// </summary>
    CardID PickCard(Player player, CardPool pool, HashSet<int> preferredSetIds)
    {
        var cardKind = random.Pick(pool.CardPoolChance, row => row.chance);
        var candidates = data.GetCollectibleCards(cardKind.cardRarity, cardKind.goldCard);
        var cardsBelowMaxCopies = candidates.FindAll(card => CountCopies(card) < card.maxCopies);
        List<PlayfabCardData>[] cardListsByPriority = [cardsBelowMaxCopies, candidates];
        // Below Legendary, new cards for the preferred Korvu come first, then new cards for any
        // owned Korvu, then further copies in the same order. From Legendary upwards, no Korvu
        // influences the choice.
        if (cardKind.cardRarity < (int)GameEnums.CardRarityEnum.Legendary)
        {
            var usableSetIds = GetUsableCardSetIds(player.OwnedKorvu.All);
            var preferredCards = cardsBelowMaxCopies.FindAll(card => preferredSetIds.Contains(card.cardSetID));
            var usableCards = cardsBelowMaxCopies.FindAll(card => usableSetIds.Contains(card.cardSetID));
            cardListsByPriority =
            [
                preferredCards.FindAll(IsNew), usableCards.FindAll(IsNew), preferredCards, usableCards,
                .. cardListsByPriority,
            ];
        }
        // The last list holds all candidates, so a player with the maximum of every card still
        // gets one. If the content has no card of this kind, First throws.
        var card = random.Pick(cardListsByPriority.First(cards => cards.Count > 0));
        return new CardID(card.currentId, cardKind.goldCard);

        // Golden and plain copies count separately: a player with two plain copies still lacks the
        // golden card.
        int CountCopies(PlayfabCardData card) => player.Cards.Count(new CardID(card.currentId, cardKind.goldCard));
        bool IsNew(PlayfabCardData card) => CountCopies(card) == 0;
    }
}
