namespace Korvu.Game.Backend;

/// <summary>Receives push messages on a phone.</summary>
public interface IPushMessaging
{
    /// <summary>Null on desktop computers.</summary>
    static IPushMessaging? Instance { get; set; }

    event Action<string>? DeviceTokenReceived;

    /// <summary>
    /// Raised when a message arrives. The argument is not the message but its sender, and is only logged.
    /// </summary>
    event Action<string>? MessageReceived;

    Task<string> GetDeviceTokenAsync();
}
