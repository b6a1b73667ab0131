namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Whether errors are reported to the error-reporting service.</summary>
    public class SentryTitleData
    {
        public bool SentryEnabled;
    }
}
