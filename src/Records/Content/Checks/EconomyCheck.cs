/*
 * Checks the server's JSON tables against each other and against the game's enums, cards, card
 * backs, disciplines and texts. Run goes through chests, packs, levels and the shop; each step
 * reads its own tables through the content object and reports faults to it. The steps share no
 * state, so their order decides only the order of the faults. Many of the rules are there because
 * a screen works out what it shows from these rows.
 */
using Korvu.Records.Backend;
using Korvu.Records.Calls;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Records.Content.Checks;

/// <summary>Checks the server's tables for chests, packs, levels and the shop.</summary>
static class EconomyCheck
{
    /// <summary>
    /// Odds are whole numbers out of this sum, so a chance of 250 is a quarter.
    /// </summary>
    const int ChanceSum = 1000;

    public static void Run(ContentUnderCheck content)
    {
        CheckChests(content);
        CheckPacks(content);
        CheckLevels(content);
        CheckShop(content);
    }

    static void CheckChests(ContentUnderCheck content)
    {
        var chests = content.ReadServerTable<ChestRewardData>("Chests");
        content.CheckRowsMatchKeys("server/Chests.json", chests, chest => (GameEnums.ChestRarityEnum)chest.chestType,
            Enum.GetValues<GameEnums.ChestRarityEnum>(), "chest");
        foreach (var (fileLine, chest) in chests)
        {
            // A list is in order if it equals its sorted self, so 10, 10, 20 passes and 20, 10
            // doesn't. An empty list would pass that comparison too, which is why the count is
            // tested first.
            var zozoveAmounts = chest.zozoveRewardChances.ConvertAll(reward => reward.amount);
            content.Require(fileLine, zozoveAmounts.Count > 0 && zozoveAmounts.SequenceEqual(zozoveAmounts.Order()),
                "The amounts of Zozove rise, since the first and the last are shown as the range.");
            // The pools of a chest are added up together, leaving out gold cards: 600 in one pool
            // and 400 in another is right. Packs differ, since there each pool has to reach the
            // sum by itself.
            var standardCardOdds = chest.allCardPools.SelectMany(pool => pool.CardPoolChance)
                .Where(odds => !odds.goldCard);
            content.Require(fileLine, standardCardOdds.Sum(odds => odds.chance) == ChanceSum,
                $"The odds of standard cards add up to {ChanceSum} over all pools, "
                + "since that is how they are shown.");
        }

        var chestTables = content.ReadServerTable<ChestTablesData>("ChestTables");
        content.CheckRowsMatchKeys("server/ChestTables.json", chestTables, table => table.Index,
            Enumerable.Range(0, ServerConstants.NUM_CHEST_TABLES), "chest table");
        foreach (var (fileLine, table) in chestTables)
        {
            // For an empty list the default of -1 makes the test for 0 fail; the usual default of
            // 0 would let it through.
            var ranks = table.chestRankLookup.ConvertAll(row => row.rank);
            content.Require(fileLine, ranks.FirstOrDefault(-1) == 0 && ranks.SequenceEqual(ranks.Order()),
                "The ranks rise from 0.");
        }
    }

    static void CheckPacks(ContentUnderCheck content)
    {
        var packs = content.ReadServerTable<PackRewardData>("Packs");
        foreach (var (fileLine, pack) in packs)
        {
            content.Require(fileLine, pack.allCardPools.Count == 2,
                "A pack has two pools; the odds on the screen are made of two.");
            content.Require(fileLine,
                pack.allCardPools.TrueForAll(pool => pool.CardPoolChance.Sum(odds => odds.chance) == ChanceSum),
                $"The odds of each pool add up to {ChanceSum}.");
        }
    }

    static void CheckLevels(ContentUnderCheck content)
    {
        var levels = content.ReadServerTable<XPSystemData.XPSystemDataItem>("Levels");
        // The row with the level -1 is for players who have reached the highest level.
        content.CheckRowsMatchKeys("server/Levels.json", levels, level => level.level, [.. Enumerable.Range(1, 50), -1],
            "level (-1 is what the bar shows at the highest)");
        foreach (var (fileLine, level) in levels)
        {
            // What rewardValue refers to depends on rewardType: a card id, a chest rarity or a
            // discipline. For other types it names nothing that could be looked up, so they pass.
            var isValid = (XPRewardType)level.rewardType switch
            {
                XPRewardType.SingleCard or XPRewardType.SingleCardFoil =>
                    content.CardsById.ContainsKey(level.rewardValue),
                XPRewardType.Chest => Enum.IsDefined((GameEnums.ChestRarityEnum)level.rewardValue),
                XPRewardType.Discipline => Enum.IsDefined((GameEnums.DisciplineEnum)level.rewardValue),
                _ => true,
            };
            content.Require(fileLine, isValid, $"There is no {(XPRewardType)level.rewardType} {level.rewardValue}.");
            // Level 1 and the row -1 are exempt, being below 2. The second half relies on the
            // numeric order of XPRewardType: Zozove itself and the values below it don't count as
            // something else.
            content.Require(fileLine, level.level < 2
                || (level.zozoveReward > 0 && level.rewardType > (int)XPRewardType.Zozove),
                "A level brings Zozove and something else: the screen takes Zozove alone for a chest.");
        }
        // Looks from the discipline back to the levels: one that requires level 5 needs a row for
        // level 5 whose reward is that very discipline. Requirements of 1 or less need no such
        // row.
        foreach (var (fileLine, discipline) in content.Files.Disciplines.Where(row => row.Value.levelRequirement > 1))
            content.Require(fileLine, levels.Exists(row => row.Value.level == discipline.levelRequirement
                && row.Value.rewardType == (int)XPRewardType.Discipline && row.Value.rewardValue == discipline.id),
                $"Level {discipline.levelRequirement} does not bring it.");
    }

    static void CheckShop(ContentUnderCheck content)
    {
        var items = content.ReadServerTable<CatalogueItem>("Shop");
        content.CheckUniqueKeys(items, item => item.ItemId, "id");
        var ids = items.Select(row => row.Value.ItemId).ToHashSet();
        foreach (var (fileLine, item) in items)
        {
            // No bundle counts as an empty one, and an unknown item that is bundled several times
            // is reported once.
            foreach (var bundledId in (item.BundledItems ?? []).Distinct().Where(id => !ids.Contains(id)))
                content.ReportFault(fileLine, $"There is no item {bundledId}.");
            // These keys are optional: one that is absent gives null and is skipped, and one that
            // is present must name a text.
            foreach (var key in new[] { "ItemNameKey", "BINKey", "BINSKey" })
                if ((string?)item.CustomData[key] is { } textId)
                    content.CheckTextExists(fileLine, textId);
            content.Require(fileLine,
                item.ItemClass != catalogItemClass_bundleKey || item.CustomData["ExpiryKey"] is not null,
                "A bundle without ExpiryKey is never shown.");
            // An absent id becomes null, which equals no card back's id, so it fails just as an
            // unknown id does.
            content.Require(fileLine, item.ItemClass != catalogItemClass_cardBackKey
                || content.Files.CardBacks.Exists(row =>
                    row.Value.id == (int?)item.CustomData[itemCustomData_cardBackIDKey]),
                "It has no cardBackIDKey that names a card back.");
        }

        // The purchase page finds the offers for a pack by appending 1, 2, 3 and so on to the pack's id.
        foreach (var packId in items.Where(row => row.Value.ItemClass == catalogItemClass_bundleItem_Pack)
            .Select(row => row.Value.ItemId))
        {
            // The length of this list plus 1 is the number of the next offer to look for. The
            // search ends at the first gap, so with offers 1, 2 and 4 only the first two are
            // counted.
            var packsPerOffer = new List<int>();
            while (items.Find(row => row.Value.ItemId == $"{packId}{packsPerOffer.Count + 1}").Value is { } offer)
                packsPerOffer.Add(offer.BundledItems?.Count(id => id == packId) ?? 0);
            // Distinct makes the rise strict: 1, 5, 10 passes, but 1, 5, 5 shrinks to 1, 5 and
            // fails. A pack without offers fails as well.
            content.Require(new("server/Shop.json"),
                packsPerOffer.Count > 0 && packsPerOffer.SequenceEqual(packsPerOffer.Distinct().Order()),
                $"{packId} is sold as {packId}1, {packId}2 and so on, each with more packs than the one before.");
        }
    }
}
