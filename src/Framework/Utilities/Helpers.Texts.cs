/*
 * Compares texts, computes a repeatable hash and converts times to and from text.
 * TimeToDynamicString picks a format by the largest unit and passes spans of a day or more to
 * TimeToDisplayString. TimeToString and StringToTime share TimeFormat.
 */
using System.Globalization;

namespace Quorvell;

public static partial class Helpers
{
    const string TimeFormat = "yyyy-MM-dd-HH-mm-ss";

    /// <summary>
    /// Null and empty text count as equal.
    /// </summary>
    public static bool IsStringEquals(string? _a, string? _b) => (_a ?? "") == (_b ?? "");

    public static bool IsStringEqualsEither(string? _a, string?[] _b) => _b.Any(other => IsStringEquals(_a, other));

    /// <summary>
    /// Null elements are skipped here, whereas the overload for strings treats them as empty text.
    /// </summary>
    public static bool IsStringEqualsEither<T>(string? _a, T[] _b) =>
        _b.Any(other => other is not null && IsStringEquals(_a, other.ToString()));

    /// <summary>The hash is the same on all machines.</summary>
    public static int GetStringHashCode(string _str)
    {
        // The multiplications are meant to wrap around, which would throw in a checked build.
        unchecked
        {
            var (evenPairsHash, oddPairsHash) = (352654597, 352654597);
            // Each round feeds two characters into the first hash and the next two into the
            // second. For "abc", the first gets a and b, and the second gets c with 0 for the
            // missing character.
            for (var i = 0; i < _str.Length; i += 4)
            {
                evenPairsHash = (evenPairsHash * 33 + (evenPairsHash >> 27)) ^ GetCharacterPair(i);
                if (i + 2 < _str.Length)
                    oddPairsHash = (oddPairsHash * 33 + (oddPairsHash >> 27)) ^ GetCharacterPair(i + 2);
            }
            return evenPairsHash + oddPairsHash * 1566083941;
        }

        int GetCharacterPair(int index) => GetCharacter(index) | GetCharacter(index + 1) << 16;

        int GetCharacter(int index) => index < _str.Length ? _str[index] : 0;
    }

    /// <summary>
    /// The order of the cases matters, as the first nonzero unit decides. One hour and five minutes
    /// give "01h 05m", and 75 seconds give "01m 15s".
    /// </summary>
    public static string TimeToDynamicString(TimeSpan _timeSpan) => _timeSpan switch
    {
        { Days: > 0 } => TimeToDisplayString(_timeSpan),
        { Hours: > 0 } => _timeSpan.ToString(@"hh\h\ mm\m"),
        { Minutes: > 0 } => _timeSpan.ToString(@"mm\m\ ss\s"),
        _ => _timeSpan.ToString(@"ss\s"),
    };

    public static string TimeToDisplayString(TimeSpan _timeSpan) =>
        _timeSpan.Days > 0 ? $"{_timeSpan.Days,2}D {_timeSpan.Hours,2}H"
        : $"{_timeSpan.Hours,2}:{_timeSpan.Minutes,2}H";

    /// <summary>
    /// The colon shows during even seconds and is blank during odd ones. Both variants are two
    /// characters long, so the text keeps its width while it blinks.
    /// </summary>
    public static string TimeToDigitalOutputString(TimeSpan _timeSpan) =>
        (_timeSpan.Days > 0 ? $"{_timeSpan.Days,2}D " : "")
        + $"{_timeSpan.Hours,2}H {(_timeSpan.TotalSeconds % 2 < 1 ? ": " : "  ")}{_timeSpan.Minutes,2}M";

    public static string TimeToString(DateTime input, string _format = TimeFormat) => input.ToString(_format);

    /// <summary>
    /// Apart from the special case, the text must match TimeFormat exactly, otherwise ParseExact
    /// throws. Text made with another format cannot be read back.
    /// </summary>
    public static DateTime StringToTime(string input) =>
        input == "" ? DateTime.Now : DateTime.ParseExact(input, TimeFormat, CultureInfo.InvariantCulture);
}
