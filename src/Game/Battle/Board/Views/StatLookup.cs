using Korvu.Rules.Match;

namespace Korvu.Gameplay;

static class StatLookup
{
    /// <summary>Returns null if the card does not have this stat, for example for spells.</summary>
    public static Stat? GetOrNone(this NamedStats stats, CardStatsEnum kind) =>
        stats.TryGetValue(kind, out var stat) ? stat : null;
}
