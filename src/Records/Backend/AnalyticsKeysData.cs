/*
 * Carries an analytics token, whose JSON name is the field name itself.
 */
namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class AnalyticsKeysData
    {
        public string AdjustAppToken = "";
    }
}
