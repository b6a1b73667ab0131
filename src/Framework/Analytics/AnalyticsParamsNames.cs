namespace Quorvell.Analytics;

/// <summary>The names of the parameters for the events in <see cref="AnalyticsEventNames"/>.</summary>
public sealed record AnalyticsParamsNames
{
    public string sessionLength = "sessionLength";
    public string totalGamePlayTime = "totalGamePlayTime";
    public string adEvent = "adEvent";
    public string adType = "adType";
    public string adPlacement = "adPlacement";
}
