namespace Quorvell.Analytics;

/// <summary>What the dispatcher calls its own events.</summary>
public sealed record AnalyticsEventNames
{
    public string appSessionSuspended = "appSessionSuspended";
    public string appSessionClosed = "appSessionClosed";
    public string adEvent = "adEvent";
}
