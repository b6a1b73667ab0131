using System.Diagnostics.CodeAnalysis;
using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>Finds the stats of a card by name instead of by id.</summary>
public readonly struct NamedStats(OrderedMap<int, Stat> stats)
{
    public Stat this[CardStatsEnum name] =>
        TryGetValue(name, out var stat) ? stat : throw new KeyNotFoundException($"There is no Stat {name}.");

    public bool TryGetValue(CardStatsEnum name, [NotNullWhen(true)] out Stat? stat)
    {
        foreach (var candidate in stats.Values)
            if (candidate.name == name)
            {
                stat = candidate;
                return true;
            }
        stat = null;
        return false;
    }
}
