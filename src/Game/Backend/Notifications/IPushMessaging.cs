namespace Korvu.Game.Backend;

/// <summary>Receives push messages on a phone.</summary>
public interface IPushMessaging
{
    /// <summary>Null on desktop computers.</summary>
    static IPushMessaging? Instance { get; set; }

    event Action<string>? DeviceTokenReceived;

    /// <summary>Raised with the sender of a message, as a text for the log.</summary>
    event Action<string>? MessageReceived;

    Task<string> GetDeviceTokenAsync();
}
