using Korvu.Rules.Match;

namespace Korvu.Gameplay;

static class StatLookup
{
    public static Stat? GetOrNull(this NamedStats stats, CardStatsEnum type) =>
        stats.TryGetValue(type, out var stat) ? stat : null;
}
