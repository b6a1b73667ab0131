namespace Korvu.Game.Backend;

/// <summary>Shows reminders on a phone. <see cref="Instance"/> is null on desktop computers.</summary>
public interface ILocalNotifications
{
    static ILocalNotifications? Instance { get; set; }

    void RegisterChannel(string id, string name, string description);

    /// <param name="fireTime">In the local time of the device.</param>
    void Schedule(string channelId, string id, string title, string text, DateTime fireTime,
        TimeSpan? repeatInterval, int badgeNumber);

    void CancelAll();
}
