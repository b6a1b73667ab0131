namespace Korvu.Game.Backend;

/// <summary>The push messages that a phone can receive. <see cref="Device"/> is null on desktop computers.</summary>
public interface IPushMessaging
{
    static IPushMessaging? Device { get; set; }

    /// <summary>Raised when the device gets a new token.</summary>
    event Action<string>? TokenReceived;

    /// <summary>Raised with the sender of a message.</summary>
    event Action<string>? MessageReceived;

    Task<string> GetTokenAsync();
}
