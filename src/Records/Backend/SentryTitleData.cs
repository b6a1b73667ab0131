namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>The game ignores this setting.</summary>
    public class SentryTitleData
    {
        public bool SentryEnabled;
    }
}
