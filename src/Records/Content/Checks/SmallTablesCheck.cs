/*
 * Checks the short tables whose rows have to agree with enums and with numbers that the game's
 * rules rely on. Run first calls one method for each table with rules of some length, then handles
 * the simpler tables itself. The usual pattern is to compare the keys of the rows with the keys
 * that an enum gives, and then to test the values of single rows. Faults go to the shared
 * ContentUnderCheck, and no check uses the result of another, so their order doesn't matter.
 */
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

static class SmallTablesCheck
{
    public static void Run(ContentUnderCheck content)
    {
        var files = content.Files;
        CheckZones(content);
        CheckPlayerStats(content);
        CheckCardTypes(content);
        CheckMatchSettings(content);
        CheckMatchmaking(content);

        // The expected keys pair an enum value with its own number. A row whose currentId isn't
        // the number of its cardStatType therefore matches none of them, even if both values occur
        // in the enum.
        content.CheckRowsMatchKeys("tables/CardStats.json", files.CardStats,
            stat => (stat.currentId, stat.cardStatType),
            Enum.GetValues<CardStatsEnum>().Select(stat => ((int)stat, stat)), "stat");
        foreach (var (line, stat) in files.CardStats)
            content.Require(line, stat.minValue == 0 && stat.maxValue >= 99,
                "A card's stat runs from 0 to 99 at least.");

        content.CheckRowsMatchKeys("tables/CardRarities.json", files.CardRarities,
            rarity => (rarity.currentId, rarity.rarityType),
            Rarities.Select(rarity => ((int)rarity, rarity)), "rarity");
        // These rows hold the rarity only as a number. The cast accepts any number, and one that
        // no rarity has becomes a value that is missing from Rarities.
        content.CheckRowsMatchKeys("tables/CardForging.json", files.CardForging,
            prices => (CardRarityEnum)prices.cardRarityID, Rarities, "rarity");
        // The condition leaves out enum values of 0 and below, so the table needs no row for them.
        content.CheckRowsMatchKeys("tables/Keywords.json", files.Keywords,
            keyword => (keyword.currentId, keyword.cardPassiveType),
            Enum.GetValues<CardPassivesEnum>().Where(keyword => keyword > 0)
                .Select(keyword => ((int)keyword, keyword)), "keyword");
        content.CheckRowsMatchKeys("tables/Disciplines.json", files.Disciplines,
            discipline => (DisciplineEnum)discipline.id,
            Enum.GetValues<DisciplineEnum>(), "discipline");
        // The first half of the condition lets other disciplines pass with any level requirement.
        foreach (var (line, discipline) in files.Disciplines)
            content.Require(line,
                discipline.id != (int)DisciplineEnum.Raderidaz || discipline.levelRequirement <= 1,
                "Raderidaz is open from level 1, since every screen begins with it.");

        // The expected ids are 0 to 16. A new card back needs a higher count here as well as its
        // row in the table.
        content.CheckRowsMatchKeys("tables/CardBacks.json", files.CardBacks, back => back.id,
            Enumerable.Range(0, count: 17), "card back");
        foreach (var (line, back) in files.CardBacks)
            content.CheckTextExists(line, back.loc_Name);
    }

    /// <summary>
    /// None is an enum value but no rarity that a card table lists, so tables that match this
    /// sequence must not have a row for it.
    /// </summary>
    public static IEnumerable<CardRarityEnum> Rarities =>
        Enum.GetValues<CardRarityEnum>().Where(rarity => rarity != CardRarityEnum.None);

    static void CheckZones(ContentUnderCheck content)
    {
        content.CheckRowsMatchKeys("tables/GameZones.json", content.Files.GameZones,
            zone => (zone.currentId, zone.gameZoneType),
            Enum.GetValues<GameZonesEnum>().Select(zone => ((int)zone, zone)), "zone");
        foreach (var (line, zone) in content.Files.GameZones)
        {
            content.Require(line, zone.owner == ZoneOwner.Player, "Every zone belongs to a player.");
            // The arms describe broken rows, so a match yields the fault and null means that the
            // row is fine. A zone gets one fault at most, and a zone type without an arm has no
            // rule here. A hand without a limit passes whatever its maxSize is; with a limit, 10
            // passes and 9 doesn't.
            var brokenRule = zone.gameZoneType switch
            {
                GameZonesEnum.Hand when zone.type != ZoneType.Dynamic || (zone.hasMaxSize && zone.maxSize < 10) =>
                    "The hand is dynamic, or its cards are lost with every turn, and holds 10 cards at least.",
                GameZonesEnum.Board when zone is not { type: ZoneType.Dynamic, hasMaxSize: true, maxSize: 7 } =>
                    "The board is dynamic and holds 7 cards, as computer opponents expect.",
                GameZonesEnum.Weapon when zone is not { type: ZoneType.Dynamic, hasMaxSize: true, maxSize: 1 } =>
                    "The weapon zone is dynamic and holds 1 card.",
                GameZonesEnum.Deck
                    when zone is not
                    {
                        // The deck has to fit the whole pattern: one that is static and hidden but
                        // has a limit is reported.
                        type: ZoneType.Static,
                        ownerVisibility: ZoneOwnerVisibility.Hidden, hasMaxSize: false
                    } =>
                    "The deck is static, hidden and without a limit.",
                GameZonesEnum.Graveyard when zone.hasMaxSize => "The graveyard has no limit.",
                GameZonesEnum.Secrets when zone.ownerVisibility == ZoneOwnerVisibility.Hidden =>
                    "Secrets are not hidden from their owner.",
                _ => null,
            };
            if (brokenRule is not null)
                content.ReportFault(line, brokenRule);
        }
    }

    static void CheckPlayerStats(ContentUnderCheck content)
    {
        content.CheckRowsMatchKeys("tables/PlayerStats.json", content.Files.PlayerStats,
            stat => (stat.currentId, stat.playerStatType),
            Enum.GetValues<PlayerStatsEnum>().Select(stat => ((int)stat, stat)), "stat");
        foreach (var (line, stat) in content.Files.PlayerStats)
        {
            // Stats without a limit of their own get int.MaxValue, which no maxValue can exceed,
            // so the next check passes for them.
            var maxValueLimit = stat.playerStatType switch
            {
                PlayerStatsEnum.Life => 50,
                PlayerStatsEnum.Mana => 15,
                PlayerStatsEnum.Armor => 30,
                _ => int.MaxValue,
            };
            content.Require(line, stat.maxValue <= maxValueLimit,
                $"Above {maxValueLimit} an honest player is reported for cheating.");
            var canFallToZero = stat.minValue <= 0;
            content.Require(line, canFallToZero, "It can't fall to 0.");
            // A stat with baseValue and originalValue 30 and bounds of 0 and 50 passes. With an
            // originalValue of 20 it fails, although both values lie within the bounds.
            var beginsWithinBounds = stat.baseValue == stat.originalValue && stat.baseValue >= stat.minValue
                && stat.baseValue <= stat.maxValue;
            content.Require(line, beginsWithinBounds, "It doesn't begin at one value within its bounds.");
        }
    }

    static void CheckCardTypes(ContentUnderCheck content)
    {
        content.CheckRowsMatchKeys("tables/CardTypes.json", content.Files.CardTypes, cardType => cardType.type,
            Enum.GetValues<CardTypesEnum>().Where(type => type != CardTypesEnum.None), "card type");
        foreach (var (line, cardType) in content.Files.CardTypes)
        {
            // As with the zones, a match is a fault. A fighter may have further destroy conditions
            // as long as one of them is the condition for zero life.
            var brokenRule = cardType.type switch
            {
                CardTypesEnum.Fighter when cardType.stats.Count != 2 || cardType.movesTo is not null
                    || !cardType.destroyConditions.Any(IsZeroLifeCondition) =>
                    "A fighter has both stats, stays on the board and leaves it when its life is gone.",
                CardTypesEnum.Weapon
                    when cardType is not
                    {
                        // Unlike a fighter, a weapon must have no destroy condition at all,
                        // because the rules break it themselves.
                        stats.Count: 2, movesTo: GameZonesEnum.Weapon, destroyConditions.Count: 0
                    } =>
                    "A weapon has both stats and moves to the weapon zone, where the rules break it.",
                CardTypesEnum.Spell when cardType.movesTo is null or GameZonesEnum.Board =>
                    "A spell leaves the board once it has worked.",
                _ => null,
            };
            if (brokenRule is not null)
                content.ReportFault(line, brokenRule);
        }

        // Recognizes one exact form of the condition. A row that says "equal to 0" in place of "0
        // or less" doesn't count.
        static bool IsZeroLifeCondition(StatDestroyCardCondition condition) =>
            condition is { statId: (int)CardStatsEnum.Life, op: ConditionOperator.LessThanOrEqualTo, value: 0 };
    }

    static void CheckMatchSettings(ContentUnderCheck content)
    {
        // The list pattern fits a table of exactly one row, so an empty table and one with two
        // rows are both reported. The method then has to return, since line and settings have
        // values only after a match.
        if (content.Files.MatchSettings is not [var (line, settings)])
        {
            content.ReportFault(new("tables/MatchSettings.json"), "There has to be one row.");
            return;
        }
        // An id that no card has gives null, which doesn't fit the pattern, so an unknown card is
        // reported like one of the wrong type or cost.
        var isFreeSpell =
            content.CardsById.GetValueOrDefault(settings.ManaCoinCardID) is { type: CardTypesEnum.Spell, cost: 0 };
        content.Require(line, isFreeSpell,
            $"The mana coin, card {settings.ManaCoinCardID}, is no spell that costs 0.");
        // Choosing 3 cards from 4 passes; 3 from 3 is reported.
        var canChooseStartingHand = settings.NumStartingHandCards < settings.NumStartingHandCardOptions;
        content.Require(line, canChooseStartingHand,
            "The starting hand has as many cards as are offered, so there is nothing to choose.");
    }

    static void CheckMatchmaking(ContentUnderCheck content)
    {
        var rows = content.Files.Matchmaking;
        // The count is tested first, because rows[^1] would throw on an empty table.
        content.Require(new("tables/Matchmaking.json"), rows.Count > 0 && rows[^1].Value.ccu == -1,
            "The last row has ccu -1, for any number of players.");
        // Compares neighbours but leaves out the last row, whose -1 is not an ordinary limit. With
        // ccu 10, 50, 50, -1 the third row is reported, since 50 isn't higher than 50. Tables of
        // fewer than three rows have nothing to compare.
        for (var i = 1; i < rows.Count - 1; i++)
        {
            var hasHigherCcu = rows[i].Value.ccu > rows[i - 1].Value.ccu;
            content.Require(rows[i].FileLine, hasHigherCcu, "A row before it fits the same number of players.");
        }
    }
}
