using System.Globalization;

namespace Quorvell.Utility;

/// <summary>
/// Converts times to texts such as "05/03/2024 14:07:09", and back. Texts are read as UTC. Currently unused: the
/// game's records save times as JSON.
/// </summary>
public static class TimeUtils
{
    public const string DATE_TIME_FORMAT = "dd/MM/yyyy HH:mm:ss";

    public static readonly CultureInfo APPLIED_CULTURE = CultureInfo.InvariantCulture;

    /// <summary>The result of <see cref="ParseDateTime"/> for a text that is not valid.</summary>
    public static readonly DateTime Default = DateTime.MinValue;

    public static DateTime Now => DateTime.UtcNow;

    public static DateTime NowLocal => DateTime.Now;

    public static string SerialisedNow => SerialiseDateTime(Now);

    public static string SerialisedNowLocal => SerialiseDateTime(NowLocal);

    public static string SerialiseDateTime(DateTime _dateTime) => _dateTime.ToString(DATE_TIME_FORMAT, APPLIED_CULTURE);

    public static DateTime ParseDateTime(string? _dateTime) =>
        TryParseDateTime(_dateTime, out var value) ? value : Default;

    public static bool TryParseDateTime(string? _dateTime, out DateTime _value) => DateTime.TryParseExact(
        _dateTime, DATE_TIME_FORMAT, APPLIED_CULTURE,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out _value);
}
