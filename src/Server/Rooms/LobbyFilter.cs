using System.Text.RegularExpressions;

namespace Korvu.Server.Rooms;

/// <summary>The levels and ranks that a player accepts in an opponent.</summary>
public sealed partial record LobbyFilter(LobbyFilter.ValueRange? Level, LobbyFilter.ValueRange? Rank)
{
    public const string LevelKey = "C1";
    public const string RankKey = "C0";

    const string RangePattern = "-?[0-9]{1,9} AND -?[0-9]{1,9}";
    const string LevelPattern = $"{LevelKey} BETWEEN (?<level>{RangePattern})";
    const string RankPattern = $"{RankKey} BETWEEN (?<rank>{RangePattern})";

    public sealed record ValueRange(int Min, int Max)
    {
        public bool Contains(int? value) => value >= Min && value <= Max;
    }

    /// <summary>Reads a filter such as "C1 BETWEEN 3 AND 5". Returns null if the text is not valid.</summary>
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
