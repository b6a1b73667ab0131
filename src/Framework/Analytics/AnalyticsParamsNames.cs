namespace Quorvell.Analytics;

/// <summary>What the dispatcher calls the parameters of its own events.</summary>
public sealed record AnalyticsParamsNames
{
    public string sessionLength = "sessionLength";
    public string totalGamePlayTime = "totalGamePlayTime";
    public string adEvent = "adEvent";
    public string adType = "adType";
    public string adPlacement = "adPlacement";
}
