using Korvu.Rules.Match;

namespace Korvu.Gameplay;

static class StatLookup
{
    /// <summary>Returns null if the card does not have this stat. Spells, for example, have no attack.</summary>
    public static Stat? GetOrNull(this NamedStats stats, CardStatsEnum type) =>
        stats.TryGetValue(type, out var stat) ? stat : null;
}
