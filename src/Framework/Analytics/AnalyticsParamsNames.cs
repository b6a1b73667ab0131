/*
 * Holds the parameter names; AnalyticsManager uses the first two as keys for its times.
 */
namespace Quorvell.Analytics;

public sealed record AnalyticsParamsNames
{
    public string sessionLength = "sessionLength";
    public string totalGamePlayTime = "totalGamePlayTime";
    public string adEvent = "adEvent";
    public string adType = "adType";
    public string adPlacement = "adPlacement";
}
