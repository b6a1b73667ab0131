/*
 * Holds the small tables to the enums and to values that the rules of a match count on. For most
 * tables, the keys of the rows go to Exactly along with the keys expected, and then the values in
 * each row are tested one by one. Match settings and matchmaking have no such keys, so they are
 * tested by the number or order of their rows. Run calls a method for the longer checks and does
 * the shorter ones itself; nothing is carried from one table to the next.
 */
using Korvu.Records.Tables;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>The small tables: the rules of a match rely on their ids and on much of what they say.</summary>
static class KindsCheck
{
    public static void Run(CheckedContent content)
    {
        var files = content.Files;
        Zones(content);
        PlayerStats(content);
        CardTypes(content);
        Settings(content);
        Matchmaking(content);

        // The key is a pair, and both halves of an expected pair come from the same enum value. A
        // row with the number of one stat and the type of another therefore matches no expected
        // pair.
        content.Exactly("CardStats", files.CardStats, stat => (stat.currentId, stat.cardStatType),
            Enum.GetValues<CardStatsEnum>().Select(stat => ((int)stat, stat)), "stat");
        foreach (var (line, stat) in files.CardStats)
            content.FaultUnless(stat.minValue == 0 && stat.maxValue >= 99, "CardStats", line, "A card's stat runs from 0 to 99 at least.");

        content.Exactly("CardRarities", files.CardRarities, rarity => (rarity.currentId, rarity.rarityType),
            Rarities.Select(rarity => ((int)rarity, rarity)), "rarity");
        // These rows carry only a number, so it is cast to the enum and compared alone, not as a
        // pair.
        content.Exactly("CardForging", files.CardForging, prices => (CardRarityEnum)prices.cardRarityID, Rarities, "rarity");
        // Values of 0 or less are no keywords that need a row.
        content.Exactly("Keywords", files.Keywords, keyword => (keyword.currentId, keyword.cardPassiveType),
            Enum.GetValues<CardPassivesEnum>().Where(keyword => keyword > 0).Select(keyword => ((int)keyword, keyword)), "keyword");
        content.Exactly("Disciplines", files.Disciplines, discipline => (DisciplineEnum)discipline.id, Enum.GetValues<DisciplineEnum>(), "discipline");
        // Only this discipline is tied to a level here. For levels above 1, EconomyCheck tests
        // that the level's reward brings the discipline.
        foreach (var (line, discipline) in files.Disciplines)
            content.FaultUnless(discipline.id != (int)DisciplineEnum.Raderidaz || discipline.levelRequirement <= 1,
                "Disciplines", line, "Raderidaz is open from level 1, since every screen begins with it.");

        // The second argument of Range is a count, so the ids run from 0 to 16.
        content.Exactly("CardBacks", files.CardBacks, back => back.id, Enumerable.Range(0, 17), "card back");
        foreach (var (line, back) in files.CardBacks)
            content.TextExists("CardBacks", line, back.loc_Name);
    }

    /// <summary>
    /// None is left out because it is no rarity that a row could describe. CardRarities and
    /// CardForging both take their expected keys from here, so a new enum value calls for a row in
    /// each.
    /// </summary>
    public static IEnumerable<CardRarityEnum> Rarities => Enum.GetValues<CardRarityEnum>().Where(rarity => rarity != CardRarityEnum.None);

    static void Zones(CheckedContent content)
    {
        content.Exactly("GameZones", content.Files.GameZones, zone => (zone.currentId, zone.gameZoneType),
            Enum.GetValues<GameZonesEnum>().Select(zone => ((int)zone, zone)), "zone");
        foreach (var (line, zone) in content.Files.GameZones)
        {
            content.FaultUnless(zone.owner == ZoneOwner.Player, "GameZones", line, "Every zone belongs to a player.");
            // Each arm describes a broken zone, so a sound one falls through to null. A row gets
            // one message at most, even if several of its values are wrong.
            var problem = zone.gameZoneType switch
            {
                GameZonesEnum.Hand when zone.type != ZoneType.Dynamic || (zone.hasMaxSize && zone.maxSize < 10) =>
                    "The hand is dynamic, or its cards are lost with every turn, and holds 10 cards at least.",
                GameZonesEnum.Board when zone.type != ZoneType.Dynamic || !zone.hasMaxSize || zone.maxSize != 7 =>
                    "The board is dynamic and holds 7 cards, as computer opponents expect.",
                GameZonesEnum.Weapon when zone.type != ZoneType.Dynamic || !zone.hasMaxSize || zone.maxSize != 1 =>
                    "The weapon zone is dynamic and holds 1 card.",
                GameZonesEnum.Deck when zone.type != ZoneType.Static || zone.ownerVisibility != ZoneOwnerVisibility.Hidden || zone.hasMaxSize =>
                    "The deck is static, hidden and without a limit.",
                GameZonesEnum.Graveyard when zone.hasMaxSize => "The graveyard has no limit.",
                GameZonesEnum.Secrets when zone.ownerVisibility == ZoneOwnerVisibility.Hidden => "Secrets are not hidden from their owner.",
                _ => null,
            };
            if (problem is not null)
                content.Fault("GameZones", line, problem);
        }
    }

    static void PlayerStats(CheckedContent content)
    {
        content.Exactly("PlayerStats", content.Files.PlayerStats, stat => (stat.currentId, stat.playerStatType),
            Enum.GetValues<PlayerStatsEnum>().Select(stat => ((int)stat, stat)), "stat");
        foreach (var (line, stat) in content.Files.PlayerStats)
        {
            // For other stats the limit is the largest int, which no maxValue can exceed, so the
            // test below always passes for them. Life may have a maxValue of 50, but not 51.
            var limit = stat.playerStatType switch
            {
                PlayerStatsEnum.Life => 50,
                PlayerStatsEnum.Mana => 15,
                PlayerStatsEnum.Armor => 30,
                _ => int.MaxValue,
            };
            content.FaultUnless(stat.maxValue <= limit, "PlayerStats", line, $"Above {limit} an honest player is reported for cheating.");
            // A minimum below 0 is accepted too, since the stat can still reach 0 on its way down.
            content.FaultUnless(stat.minValue <= 0, "PlayerStats", line, "It can't fall to 0.");
            // With bounds of 0 and 50, an originalValue and baseValue of 30 pass. A baseValue of
            // 25 beside an originalValue of 30 fails, although both are within the bounds.
            content.FaultUnless(stat.originalValue >= stat.minValue && stat.originalValue <= stat.maxValue && stat.baseValue == stat.originalValue,
                "PlayerStats", line, "It doesn't begin at one value within its bounds.");
        }
    }

    static void CardTypes(CheckedContent content)
    {
        content.Exactly("CardTypes", content.Files.CardTypes, type => type.type,
            Enum.GetValues<CardTypesEnum>().Where(type => type != CardTypesEnum.None), "card type");
        foreach (var (line, type) in content.Files.CardTypes)
        {
            // As with the zones, the arms describe what is broken. A null movesTo means that the
            // card stays on the board, which is right for a fighter and wrong for a spell. A
            // fighter may have further destroy conditions beside the one for its life, but a
            // weapon may have none.
            var problem = type.type switch
            {
                CardTypesEnum.Fighter when type.stats.Count != 2 || type.movesTo is not null || !type.destroyConditions.Any(IsLifeGone) =>
                    "A fighter has both stats, stays on the board and leaves it when its life is gone.",
                CardTypesEnum.Weapon when type.stats.Count != 2 || type.movesTo != GameZonesEnum.Weapon || type.destroyConditions.Count > 0 =>
                    "A weapon has both stats and moves to the weapon zone, where the rules break it.",
                CardTypesEnum.Spell when type.movesTo is null or GameZonesEnum.Board => "A spell leaves the board once it has worked.",
                _ => null,
            };
            if (problem is not null)
                content.Fault("CardTypes", line, problem);
        }

        // Only the exact form "life <= 0" counts. A condition with another operator or value, such
        // as "life <= 1", is not recognized as the one that removes a dead fighter.
        static bool IsLifeGone(StatDestroyCardCondition condition) =>
            condition is { statId: (int)CardStatsEnum.Life, op: ConditionOperator.LessThanOrEqualTo, value: 0 };
    }

    static void Settings(CheckedContent content)
    {
        if (content.Files.MatchSettings is not [var (line, settings)])
        {
            content.Fault("MatchSettings", 0, "There has to be one row.");
            return;
        }
        // The order matters: coin is read only after the lookup has found the card.
        content.FaultUnless(content.CardById.TryGetValue(settings.ManaCoinCardID, out var coin) && coin.type == CardTypesEnum.Spell && coin.cost == 0,
            "MatchSettings", line, $"The mana coin, card {settings.ManaCoinCardID}, is no spell that costs 0.");
        // Choosing 3 cards out of 4 passes, while 4 out of 4 doesn't.
        content.FaultUnless(settings.NumStartingHandCards < settings.NumStartingHandCardOptions, "MatchSettings", line,
            "The starting hand has as many cards as are offered, so there is nothing to choose.");
    }

    static void Matchmaking(CheckedContent content)
    {
        var rows = content.Files.Matchmaking;
        // The count is tested first, because an empty table has no last row to read.
        content.FaultUnless(rows.Count > 0 && rows[^1].Value.ccu == -1, "Matchmaking", 0, "The last row has ccu -1, for any number of players.");
        // The loop leaves out the last row, whose -1 would break the rise. For 100, 500, -1 it
        // compares only 500 with 100. Equal values fail, and tables of fewer than three rows have
        // nothing to compare.
        for (var i = 1; i < rows.Count - 1; i++)
            content.FaultUnless(rows[i].Value.ccu > rows[i - 1].Value.ccu, "Matchmaking", rows[i].Line,
                "A row before it fits the same number of players.");
    }
}
