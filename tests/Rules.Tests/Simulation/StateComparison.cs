using System.Globalization;
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

public static class StateComparison
{
    /// <param name="includesHandAndGraveyard">Receives a player's network id.</param>
    public static ulong ComputeHash(GameState state, Func<int, bool> includesHandAndGraveyard)
    {
        var hash = new FnvHash();
        AddValues(state, includesHandAndGraveyard, ref hash);
        return hash.Value;
    }

    public static string DescribeDifference(GameState expected, GameState actual,
        Func<int, bool> includesHandAndGraveyard) =>
        DescribeDifference(ListValues(expected, includesHandAndGraveyard),
            ListValues(actual, includesHandAndGraveyard));

    public static string DescribeDifference(List<string> expected, List<string> actual) =>
        expected.Zip(actual).FirstOrDefault(pair => pair.First != pair.Second) is ({ } expectedLine, { } actualLine)
            ? $"{expectedLine} and {actualLine}"
            : "the number of things";

    public static List<string> ListValues(GameState state, Func<int, bool> includesHandAndGraveyard)
    {
        var listing = new Listing();
        AddValues(state, includesHandAndGraveyard, ref listing);
        return listing.Lines;
    }

    static void AddValues<T>(GameState state, Func<int, bool> includesHandAndGraveyard, ref T sink) where T : IValueSink
    {
        foreach (var player in state.GetPlayersSortedById())
        {
            sink.Add("player", player.photonID);
            sink.Add("instance counter", player.currentCardInstanceId);
            sink.Add("fatigue", player.fatigueCount);
            sink.Add("cards played", player.cardsPlayedThisTurn);
            sink.Add("blows", player.attackCountThisTurn);
            sink.Add("power", player.hasUsedPowerThisTurn ? 1 : 0);
            sink.Add("cards in hand", player.hand.numCards);
            AddValues(player.stats.Values, ref sink);
            foreach (var zone in player.zones.Values)
            {
                if (zone.zoneType == GameZonesEnum.Deck) continue;
                if (zone.zoneType is GameZonesEnum.Hand or GameZonesEnum.Graveyard
                    && !includesHandAndGraveyard(player.photonID))
                    continue;
                sink.Add("zone", zone.zoneId);
                sink.Add("cards", zone.cards.Count);
                foreach (var card in zone.cards) AddValues(card, ref sink);
            }
        }
        sink.Add("random numbers", (long)state.effectSolver!.rng.State);
    }

    static void AddValues<T>(RuntimeCard card, ref T sink) where T : IValueSink
    {
        sink.Add("instance", card.instanceId);
        sink.Add("card id", card.cardId.id);
        sink.Add("board index", card.boardIndex);
        sink.Add("set", card.setId);
        sink.Add("blows", card.attackCountThisTurn);
        AddValues(card.stats.Values, ref sink);
        foreach (var keyword in card.keywords)
        {
            sink.Add("keyword", keyword.passiveId);
            sink.Add("duration", keyword.duration);
            sink.Add("delay", keyword.delay);
        }
        foreach (var ability in card.runtimeAbilities)
            sink.Add("ability", (int)ability.triggerType * 100 + (int)ability.abilityEffectType);
    }

    static void AddValues<T>(ReadOnlySpan<Stat> stats, ref T sink) where T : IValueSink
    {
        foreach (var stat in stats)
        {
            sink.Add("stat", stat.statId);
            sink.Add("base value", stat.baseValue);
            sink.Add("original value", stat.originalValue);
            foreach (var modifier in stat.modifiers.Values)
            {
                sink.Add("modifier", modifier.value);
                sink.Add("duration", modifier.duration);
                sink.Add("delay", modifier.delay);
            }
        }
    }

    interface IValueSink
    {
        void Add(string name, long value);
    }

    struct FnvHash() : IValueSink
    {
        public ulong Value = 14695981039346656037;

        public void Add(string name, long value) => Value = (Value ^ (ulong)value) * 1099511628211;
    }

    /// <summary>Writes lines such as "player 11, zone 2, instance 110, stat 1, base value 3".</summary>
    struct Listing() : IValueSink
    {
        static readonly Dictionary<string, int> NestingLevels = new()
        {
            ["player"] = 0, ["zone"] = 1, ["instance"] = 2, ["stat"] = 3, ["keyword"] = 3, ["ability"] = 3,
            ["random numbers"] = 0,
        };

        readonly string[] enclosingGroups = new string[4];

        public List<string> Lines { get; } = [];

        public readonly void Add(string name, long value)
        {
            var line = string.Create(CultureInfo.InvariantCulture, $"{name} {value}");
            var startsGroup = NestingLevels.TryGetValue(name, out var nestingLevel);
            if (startsGroup) Array.Clear(enclosingGroups, nestingLevel, enclosingGroups.Length - nestingLevel);
            Lines.Add(string.Join(", ", enclosingGroups.Where(group => group != null).Append(line)));
            if (startsGroup) enclosingGroups[nestingLevel] = line;
        }
    }
}
