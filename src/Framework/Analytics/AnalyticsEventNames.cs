namespace Quorvell.Analytics;

/// <summary>The names of the framework's own events.</summary>
public sealed record AnalyticsEventNames
{
    public string appSessionSuspended = "appSessionSuspended";
    public string appSessionClosed = "appSessionClosed";
    public string adEvent = "adEvent";
}
