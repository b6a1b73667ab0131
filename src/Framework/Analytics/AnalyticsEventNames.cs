namespace Quorvell.Analytics;

/// <summary>The names of the events that the framework itself sends.</summary>
public sealed record AnalyticsEventNames
{
    public string appSessionSuspended = "appSessionSuspended";
    public string appSessionClosed = "appSessionClosed";
    public string adEvent = "adEvent";
}
