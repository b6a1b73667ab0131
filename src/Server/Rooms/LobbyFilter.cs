using System.Text.RegularExpressions;

namespace Korvu.Server.Rooms;

/// <summary>
/// The levels and ranks that a player accepts when he searches for an opponent. The game sends a filter as text, for
/// example "C1 BETWEEN 3 AND 5 AND C0 BETWEEN 0 AND 9". C1 is the level and C0 the rank. Both parts are optional.
/// </summary>
public sealed partial record LobbyFilter(LobbyFilter.ValueRange? Level, LobbyFilter.ValueRange? Rank)
{
    public const string LevelKey = "C1";
    public const string RankKey = "C0";

    const string RangePattern = "-?[0-9]{1,9} AND -?[0-9]{1,9}";
    const string LevelPattern = $"{LevelKey} BETWEEN (?<level>{RangePattern})";
    const string RankPattern = $"{RankKey} BETWEEN (?<rank>{RangePattern})";

    /// <summary>The values from Min to Max, including both.</summary>
    public sealed record ValueRange(int Min, int Max)
    {
        public bool Contains(int? value) => value >= Min && value <= Max;
    }

    /// <summary>Returns null if the text is not a valid filter.</summary>
    public static LobbyFilter? Parse(string text) =>
        FilterRegex().Match(text) is { Success: true } match
        ? new(ParseRange(match.Groups["level"]), ParseRange(match.Groups["rank"])) : null;

    public bool Matches(int? level, int? rank) =>
        (Level == null || Level.Contains(level)) && (Rank == null || Rank.Contains(rank));

    static ValueRange? ParseRange(Group group) =>
        group.Value.Split(" AND ") is [var min, var max] ? new(int.Parse(min), int.Parse(max)) : null;

    [GeneratedRegex($@"^({LevelPattern}|{RankPattern}|{LevelPattern} AND {RankPattern})?\z")]
    private static partial Regex FilterRegex();
}
