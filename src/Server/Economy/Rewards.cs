using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>Adds rewards to a player's data, and returns them for the game to show.</summary>
public sealed class Rewards(GameData data, Random random, TimeProvider time)
{
    DateTime Now => time.GetUtcNow().UtcDateTime;

    public RewardData GrantZozove(Player player, int amount)
    {
        player.Wallet.Earn(VirtualCurrencies.Zozove, amount);
        return new RewardData { rewardType = (int)RewardTypes.Zozove, SimpleInt = new(amount) };
    }

    public RewardData GrantCard(Player player, CardID card, int copies = 1) => new()
    {
        rewardType = (int)RewardTypes.Card,
        cardItem = new(player.Cards.Add(card, copies, data.Cards[card.id].baseDisciplineCard, Now)),
    };

    /// <summary>Grants random cards from these pools, preferably cards that these creatures can use.</summary>
    public List<RewardData> GrantCards(Player player, IEnumerable<CardPool> pools,
        IEnumerable<KavomariCharacterPlayfabData> creatures)
    {
        var sets = GetUsableCardSets(creatures);
        return [.. from pool in pools
            from _ in Enumerable.Range(0, pool.amountRewarded)
            select GrantCard(player, PickCard(player, pool, sets))];
    }

    /// <summary>
    /// Grants the contents of a chest: first Zozove (a currency), then cards. The game recognises a chest by this
    /// order.
    /// </summary>
    public List<RewardData> GrantChestContents(Player player, int chestType,
        IEnumerable<KavomariCharacterPlayfabData> creatures)
    {
        var chest = data.GetChest(chestType);
        var zozove = random.Pick(chest.zozoveRewardChances, row => row.chance).amount;
        return [GrantZozove(player, zozove), .. GrantCards(player, chest.allCardPools, creatures)];
    }

    /// <summary>
    /// Grants a random creature that the player does not own yet, and puts it into an active slot. If the discipline
    /// is -1, the player chooses it afterwards.
    /// </summary>
    public RewardData GrantCreature(Player player, int discipline = -1)
    {
        if (player.Creatures.All.Count() == data.KorvuLooks.Count)
            throw new Refusal("You own every Korvu there is.");
        // There are thousands of creatures and players own only a few, so this ends quickly.
        Korvu_LocalData look;
        do
            look = random.Pick(data.KorvuLooks);
        while (player.Creatures.Find(look.id) != null);
        var creature = new KavomariCharacterPlayfabData
        {
            kavomariID = look.id,
            kavomariAttributes = data.GetTraitCardSetIds(look),
            diciplineID = discipline,
            hasCompletedKorvuCreation = false,
        };
        ActiveSlots.Occupy(player, look.id, data);
        player.Creatures.Add(creature);
        return new RewardData
        {
            rewardType = (int)RewardTypes.Korvu,
            korvuItem = new(creature, player.Slots.allActiveSlots, discipline),
        };
    }

    internal static HashSet<int> GetUsableCardSets(IEnumerable<KavomariCharacterPlayfabData> creatures) =>
        creatures.SelectMany(creature => creature.kavomariAttributes.Append(creature.diciplineID)).ToHashSet();

    // The first choice is a new card from these sets, then a new card for any of the player's creatures, and then
    // another copy of such a card. Legendary cards can come from any set.
    CardID PickCard(Player player, CardPool pool, HashSet<int> sets)
    {
        var kind = random.Pick(pool.CardPoolChance, row => row.chance);
        var candidates = data.GetCollectibleCards(kind.cardRarity, kind.goldCard);
        var belowMaxCopies = candidates.Where(card =>
            player.Cards.Count(new CardID(card.currentId, kind.goldCard)) < card.maxCopies).ToList();
        var notLegendary = belowMaxCopies
            .Where(card => card.cardRarityID < (int)GameEnums.CardRarityEnum.Legendary).ToList();
        var forGivenSets = notLegendary.Where(card => sets.Contains(card.cardSetID)).ToList();
        var forAnyCreature = notLegendary
            .Where(card => GetUsableCardSets(player.Creatures.All).Contains(card.cardSetID)).ToList();
        bool IsNew(PlayfabCardData card) => player.Cards.Count(new CardID(card.currentId, kind.goldCard)) == 0;
        List<PlayfabCardData>[] choices =
        [
            forGivenSets.FindAll(IsNew), forAnyCreature.FindAll(IsNew),
            forGivenSets, forAnyCreature,
            belowMaxCopies, candidates,
        ];
        var card = random.Pick(choices.First(cards => cards.Count > 0));
        return new CardID(card.currentId, kind.goldCard);
    }
}
