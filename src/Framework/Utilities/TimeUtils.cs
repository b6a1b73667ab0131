/*
 * Turns times into text and back. Writing and parsing share one format and the invariant culture,
 * so the result does not depend on the machine's regional settings.
 */
using System.Globalization;

namespace Quorvell.Utility;

/// <summary>Currently unused.</summary>
public static class TimeUtils
{
    public const string DATE_TIME_FORMAT = "dd/MM/yyyy HH:mm:ss";

    public static readonly CultureInfo APPLIED_CULTURE = CultureInfo.InvariantCulture;

    public static readonly DateTime Default = DateTime.MinValue;

    public static DateTime Now => DateTime.UtcNow;

    public static DateTime NowLocal => DateTime.Now;

    public static string SerialisedNow => SerialiseDateTime(Now);

    public static string SerialisedNowLocal => SerialiseDateTime(NowLocal);

    /// <summary>
    /// The text carries no time zone and drops fractions of a second.
    /// </summary>
    public static string SerialiseDateTime(DateTime _dateTime) =>
        _dateTime.ToString(DATE_TIME_FORMAT, APPLIED_CULTURE);

    /// <summary>
    /// Null or text in another format gives Default; use TryParseDateTime to tell a failure from a
    /// real value.
    /// </summary>
    public static DateTime ParseDateTime(string? _dateTime) =>
        TryParseDateTime(_dateTime, out var value) ? value : Default;

    /// <summary>
    /// The text is read as UTC, and on success the result has the kind Utc.
    /// </summary>
    public static bool TryParseDateTime(string? _dateTime, out DateTime _value) => DateTime.TryParseExact(
        _dateTime, DATE_TIME_FORMAT, APPLIED_CULTURE,
        DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out _value);
}
