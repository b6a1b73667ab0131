namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class ServerStatusSettingsData
    {
        public bool StatusCheckEnabled = true;
        public float MinBetweenUpdates = 5;
        public float SecBetweenInternetCheck = 5;
    }
}
