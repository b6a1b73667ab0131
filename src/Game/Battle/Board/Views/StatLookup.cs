using Korvu.Rules.Match;

namespace Korvu.Gameplay;

static class StatLookup
{
    /// <summary>A spell has neither attack nor life.</summary>
    public static Stat? GetOrNone(this NamedStats stats, CardStatsEnum kind) => stats.TryGetValue(kind, out var stat) ? stat : null;
}
