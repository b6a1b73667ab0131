using System.Text.RegularExpressions;

namespace Korvu.Server.Rooms;

/// <summary>
/// What a search asks of a room: "C1 BETWEEN 3 AND 5" (the level), "C0 BETWEEN 0 AND 9" (the rank), both in this order with
/// " AND " between them, or nothing.
/// </summary>
public sealed partial class LobbyFilter
{
    const string Band = " BETWEEN (-?[0-9]{1,9}) AND (-?[0-9]{1,9})";

    readonly (string Key, int Low, int High)[] bands;

    LobbyFilter((string, int, int)[] bands) => this.bands = bands;

    /// <summary>Nothing when the text is no filter.</summary>
    public static LobbyFilter? Parse(string text) => Whole().IsMatch(text)
        ? new([.. EachBand().Matches(text).Select(band => (band.Groups[1].Value, int.Parse(band.Groups[2].Value), int.Parse(band.Groups[3].Value)))])
        : null;

    public bool Matches(IReadOnlyDictionary<string, object?> properties) =>
        bands.All(band => properties.GetValueOrDefault(band.Key) is int value && value >= band.Low && value <= band.High);

    [GeneratedRegex($@"^(C1{Band}|C0{Band}|C1{Band} AND C0{Band})?\z")]
    private static partial Regex Whole();

    [GeneratedRegex($"(C[01]){Band}")]
    private static partial Regex EachBand();
}
