using Korvu.Records.Backend;
using Korvu.Records.Calls;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Records.Content.Checks;

/// <summary>Checks the tables that only the server reads, as far as the game's screens depend on them.</summary>
static class EconomyCheck
{
    const int Odds = 1000;

    public static void Run(CheckedContent content)
    {
        Chests(content);
        Packs(content);
        Levels(content);
        Shop(content);
    }

    static void Chests(CheckedContent content)
    {
        var chests = content.ServerTable<ChestRewardData>("Chests");
        content.Exactly("server/Chests.json", chests, chest => (GameEnums.ChestRarityEnum)chest.chestType,
            Enum.GetValues<GameEnums.ChestRarityEnum>(), "chest");
        foreach (var (at, chest) in chests)
        {
            var amounts = chest.zozoveRewardChances.ConvertAll(chance => chance.amount);
            content.Check(at, amounts.Count > 0 && amounts.SequenceEqual(amounts.Order()),
                "The amounts of Zozove rise, since the first and the last are shown as the range.");
            var standardCards = chest.allCardPools.SelectMany(pool => pool.CardPoolChance)
                .Where(chance => !chance.goldCard);
            content.Check(at, standardCards.Sum(chance => chance.chance) == Odds,
                $"The odds of standard cards add up to {Odds} over all pools, since that is how they are shown.");
        }

        var tables = content.ServerTable<ChestTablesData>("ChestTables");
        content.Exactly("server/ChestTables.json", tables, table => table.Index,
            Enumerable.Range(0, ServerConstants.NUM_CHEST_TABLES), "chest table");
        foreach (var (at, table) in tables)
        {
            var ranks = table.chestRankLookup.ConvertAll(row => row.rank);
            content.Check(at, ranks.FirstOrDefault(-1) == 0 && ranks.SequenceEqual(ranks.Order()),
                "The ranks rise from 0.");
        }
    }

    static void Packs(CheckedContent content)
    {
        var packs = content.ServerTable<PackRewardData>("Packs");
        foreach (var (at, pack) in packs)
        {
            content.Check(at, pack.allCardPools.Count == 2,
                "A pack has two pools; the odds on the screen are made of two.");
            content.Check(at,
                pack.allCardPools.TrueForAll(pool => pool.CardPoolChance.Sum(chance => chance.chance) == Odds),
                $"The odds of each pool add up to {Odds}.");
        }
    }

    static void Levels(CheckedContent content)
    {
        var levels = content.ServerTable<XPSystemData.XPSystemDataItem>("Levels");
        content.Exactly("server/Levels.json", levels, level => level.level, [.. Enumerable.Range(1, 50), -1],
            "level (-1 is what the bar shows at the highest)");
        foreach (var (at, level) in levels)
        {
            var isSound = (XPRewardType)level.rewardType switch
            {
                XPRewardType.SingleCard or XPRewardType.SingleCardFoil =>
                    content.CardById.ContainsKey(level.rewardValue),
                XPRewardType.Chest => Enum.IsDefined((GameEnums.ChestRarityEnum)level.rewardValue),
                XPRewardType.Discipline => Enum.IsDefined((GameEnums.DisciplineEnum)level.rewardValue),
                _ => true,
            };
            content.Check(at, isSound, $"There is no {(XPRewardType)level.rewardType} {level.rewardValue}.");
            content.Check(at, level.level < 2
                || (level.zozoveReward > 0 && level.rewardType > (int)XPRewardType.Zozove),
                "A level brings Zozove and something else: the screen takes Zozove alone for a chest.");
        }
        foreach (var (at, discipline) in content.Files.Disciplines.Where(row => row.Value.levelRequirement > 1))
            content.Check(at, levels.Exists(row => row.Value.level == discipline.levelRequirement
                && row.Value.rewardType == (int)XPRewardType.Discipline && row.Value.rewardValue == discipline.id),
                $"Level {discipline.levelRequirement} does not bring it.");
    }

    static void Shop(CheckedContent content)
    {
        var items = content.ServerTable<CatalogueItem>("Shop");
        content.Unique(items, item => item.ItemId, "id");
        var ids = items.Select(row => row.Value.ItemId).ToHashSet();
        foreach (var (at, item) in items)
        {
            foreach (var bundled in (item.BundledItems ?? []).Distinct().Where(id => !ids.Contains(id)))
                content.Fault(at, $"There is no item {bundled}.");
            foreach (var key in new[] { "ItemNameKey", "BINKey", "BINSKey" })
                if ((string?)item.CustomData[key] is { } text)
                    content.TextExists(at, text);
            content.Check(at, item.ItemClass != catalogItemClass_bundleKey || item.CustomData["ExpiryKey"] is not null,
                "A bundle without ExpiryKey is never shown.");
            content.Check(at, item.ItemClass != catalogItemClass_cardBackKey
                || content.Files.CardBacks.Exists(row =>
                    row.Value.id == (int?)item.CustomData[itemCustomData_cardBackIDKey]),
                "It has no cardBackIDKey that names a card back.");
        }

        // The purchase page finds the offers for a pack by appending 1, 2, 3 and so on to its id.
        foreach (var pack in items.Where(row => row.Value.ItemClass == catalogItemClass_bundleItem_Pack)
            .Select(row => row.Value.ItemId))
        {
            var amounts = new List<int>();
            while (items.Find(row => row.Value.ItemId == $"{pack}{amounts.Count + 1}").Value is { } offer)
                amounts.Add(offer.BundledItems?.Count(id => id == pack) ?? 0);
            content.Check(new("server/Shop.json"),
                amounts.Count > 0 && amounts.SequenceEqual(amounts.Distinct().Order()),
                $"{pack} is sold as {pack}1, {pack}2 and so on, each with more packs than the one before.");
        }
    }
}
