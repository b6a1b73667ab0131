namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Whether the game reports errors to a web service. Currently unused.</summary>
    public class SentryTitleData
    {
        public bool SentryEnabled;
    }
}
