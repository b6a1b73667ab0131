namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class ServerStatusSettingsData
    {
        public bool StatusCheckEnabled = true;

        /// <summary>The minutes between two checks of the server's status.</summary>
        public float MinBetweenUpdates = 5;

        public float SecBetweenInternetCheck = 5;
    }
}
