namespace Korvu.Game.Backend;

/// <summary>
/// A phone's line for messages from outside. The platform fills <see cref="Device"/>; a desktop has none.
/// </summary>
public interface IPushMessaging
{
    static IPushMessaging? Device { get; set; }

    /// <summary>Raised when the device gets another token.</summary>
    event Action<string>? TokenReceived;

    /// <summary>Raised with the sender of a message.</summary>
    event Action<string>? MessageReceived;

    Task<string> GetTokenAsync();
}
