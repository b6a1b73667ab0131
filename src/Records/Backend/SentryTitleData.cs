namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Whether the game reports errors to the web service Sentry. The game ignores this setting.</summary>
    public class SentryTitleData
    {
        public bool SentryEnabled;
    }
}
