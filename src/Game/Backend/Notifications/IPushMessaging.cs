namespace Korvu.Game.Backend;

/// <summary>Receives push messages on a phone. <see cref="Device"/> is null on desktop computers.</summary>
public interface IPushMessaging
{
    static IPushMessaging? Device { get; set; }

    /// <summary>Raised with a new token. The server needs it to send messages to this device.</summary>
    event Action<string>? TokenReceived;

    /// <summary>Raised when a message arrives. The argument is its sender.</summary>
    event Action<string>? MessageReceived;

    Task<string> GetTokenAsync();
}
