namespace Korvu.Game.Backend;

/// <summary>Receives push messages on a phone.</summary>
public interface IPushMessaging
{
    /// <summary>Null on desktop computers.</summary>
    static IPushMessaging? Instance { get; set; }

    event Action<string>? DeviceTokenReceived;

    /// <summary>The argument is the sender of the message, not the message.</summary>
    event Action<string>? MessageReceived;

    Task<string> GetDeviceTokenAsync();
}
