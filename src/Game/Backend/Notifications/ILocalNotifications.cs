namespace Korvu.Game.Backend;

/// <summary>
/// A phone's way to remind its owner of the game. The platform fills <see cref="Device"/>; a desktop has none.
/// </summary>
public interface ILocalNotifications
{
    static ILocalNotifications? Device { get; set; }

    void RegisterChannel(string id, string name, string description);

    /// <param name="fireTime">On the device's own clock.</param>
    void Schedule(string channel, string id, string title, string text, DateTime fireTime,
        TimeSpan? repeatInterval, int badge);

    void CancelAll();
}
