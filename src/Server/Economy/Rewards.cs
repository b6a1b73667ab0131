using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>Grants rewards and describes them in the form that the game shows.</summary>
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

    /// <summary>Draws cards from these pools, among the card sets that these creatures can use.</summary>
    public List<RewardData> GrantCards(Player player, IEnumerable<CardPool> pools,
        IEnumerable<KavomariCharacterPlayfabData> creatures)
    {
        var sets = GetUsableSets(creatures);
        return [.. from pool in pools
            from _ in Enumerable.Range(0, pool.amountRewarded)
            select GrantCard(player, Draw(player, pool, sets))];
    }

    /// <summary>
    /// The contents of a chest. The first reward is Zozove and all others are cards, which is how the game recognises a
    /// chest.
    /// </summary>
    public List<RewardData> GrantChestContents(Player player, int chestType,
        IEnumerable<KavomariCharacterPlayfabData> creatures)
    {
        var chest = data.GetChest(chestType);
        var zozove = random.Pick(chest.zozoveRewardChances, row => row.chance).amount;
        return [GrantZozove(player, zozove), .. GrantCards(player, chest.allCardPools, creatures)];
    }

    /// <summary>
    /// Grants a creature that the player does not own yet, in an active slot. The player then chooses its name and, if
    /// none is given here, its discipline.
    /// </summary>
    public RewardData GrantCreature(Player player, int discipline = -1)
    {
        if (player.Creatures.All.Count() == data.Looks.Count)
            throw new Refusal("You own every Korvu there is.");
        // There are thousands of creatures and players own only a few, so this ends quickly.
        Korvu_LocalData look;
        do
            look = random.Pick(data.Looks);
        while (player.Creatures.Find(look.id) != null);
        var creature = new KavomariCharacterPlayfabData
        {
            kavomariID = look.id,
            kavomariAttributes = data.GetTraitSets(look),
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

    internal static HashSet<int> GetUsableSets(IEnumerable<KavomariCharacterPlayfabData> creatures) =>
        creatures.SelectMany(creature => creature.kavomariAttributes.Append(creature.diciplineID)).ToHashSet();

    // Draws new cards for the creature that earned them first, then new cards for the player's other creatures, then
    // second copies. Legendary cards can come from any set.
    CardID Draw(Player player, CardPool pool, HashSet<int> sets)
    {
        var chance = random.Pick(pool.CardPoolChance, row => row.chance);
        var candidates = data.GetCollectibleCards(chance.cardRarity, chance.goldCard);
        var missing = candidates.Where(card =>
            player.Cards.Count(new CardID(card.currentId, chance.goldCard)) < card.maxCopies).ToList();
        var useful = missing.Where(card => card.cardRarityID < (int)GameEnums.CardRarityEnum.Legendary).ToList();
        var forThese = useful.Where(card => sets.Contains(card.cardSetID)).ToList();
        var forOthers = useful.Where(card => GetUsableSets(player.Creatures.All).Contains(card.cardSetID)).ToList();
        bool IsNew(PlayfabCardData card) => player.Cards.Count(new CardID(card.currentId, chance.goldCard)) == 0;
        List<PlayfabCardData>[] choices =
            [forThese.FindAll(IsNew), forOthers.FindAll(IsNew), forThese, forOthers, missing, candidates];
        var card = random.Pick(choices.First(cards => cards.Count > 0));
        return new CardID(card.currentId, chance.goldCard);
    }
}
