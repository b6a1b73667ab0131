using System.Text.RegularExpressions;

namespace Korvu.Server.Rooms;

/// <summary>
/// What a search asks of a room: "C1 BETWEEN 3 AND 5" (the level), "C0 BETWEEN 0 AND 9" (the rank), both in this order
/// with " AND " between them, or nothing.
/// </summary>
public sealed partial record LobbyFilter(LobbyFilter.Band? Level, LobbyFilter.Band? Rank)
{
    public const string LevelKey = "C1";
    public const string RankKey = "C0";

    const string Numbers = "-?[0-9]{1,9} AND -?[0-9]{1,9}";
    const string OfLevel = $"{LevelKey} BETWEEN (?<level>{Numbers})";
    const string OfRank = $"{RankKey} BETWEEN (?<rank>{Numbers})";

    /// <summary>Values from Low to High, both included.</summary>
    public sealed record Band(int Low, int High)
    {
        public bool Holds(int? value) => value >= Low && value <= High;
    }

    /// <summary>Nothing when the text is no filter.</summary>
    public static LobbyFilter? Parse(string text) =>
        Whole().Match(text) is { Success: true } match
        ? new(Read(match.Groups["level"]), Read(match.Groups["rank"])) : null;

    public bool Fits(int? level, int? rank) =>
        (Level == null || Level.Holds(level)) && (Rank == null || Rank.Holds(rank));

    static Band? Read(Group group) =>
        group.Value.Split(" AND ") is [var low, var high] ? new(int.Parse(low), int.Parse(high)) : null;

    [GeneratedRegex($@"^({OfLevel}|{OfRank}|{OfLevel} AND {OfRank})?\z")]
    private static partial Regex Whole();
}
