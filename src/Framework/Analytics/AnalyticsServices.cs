/*
 * Names the services that a caller wants an event to reach, as combinable bits.
 */
namespace Quorvell.Analytics;

/// <summary>Only Product is implemented.</summary>
[Flags]
public enum AnalyticsServices
{
    None = 0,
    Monetisation = 1,
    Attribution = 2,
    Advertising = 4,
    Product = 8,
    Social = 16,
    /// <summary>
    /// Contains the bit of each service above, so HasFlag is true for all of them.
    /// </summary>
    All = int.MaxValue,
}
