/*
 * Holds the event names that AnalyticsManager looks up through AnalyticsOverrides.
 */
namespace Quorvell.Analytics;

public sealed record AnalyticsEventNames
{
    public string appSessionSuspended = "appSessionSuspended";
    public string appSessionClosed = "appSessionClosed";
    public string adEvent = "adEvent";
}
