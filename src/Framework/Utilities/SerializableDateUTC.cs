/*
 * Holds a calendar date as three integers and converts implicitly to and from DateTime, dropping
 * the time of day.
 */
namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public struct SerializableDateUTC
{
    public int day;
    public int month;
    public int year;

    public DateTime Date
    {
        // Parts that form no real date, such as 30/2/2024, give DateTime.MinValue. Year and month
        // are tested first because DaysInMonth throws outside these ranges.
        readonly get => year is >= 1 and <= 9999 && month is >= 1 and <= 12 && day >= 1
            && day <= DateTime.DaysInMonth(year, month)
            ? new DateTime(year, month, day, 0, 0, 0, DateTimeKind.Utc)
            : DateTime.MinValue;
        set => (day, month, year) = (value.Day, value.Month, value.Year);
    }

    public static implicit operator DateTime(SerializableDateUTC _date) => _date.Date;

    public static implicit operator SerializableDateUTC(DateTime _date) => new() { Date = _date };
}
