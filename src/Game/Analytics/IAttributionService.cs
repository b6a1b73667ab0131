namespace Korvu.Analytics;

/// <summary>
/// Knows which advertisement brought a player. The platform fills <see cref="Device"/>; a desktop has none.
/// </summary>
public interface IAttributionService
{
    static IAttributionService? Device { get; set; }

    string? AdvertisingId { get; }

    /// <param name="sessionAnswered">Whether a session has started, and the advertising id that came with the
    /// answer.</param>
    void Start(string appToken, Action<bool, string> sessionAnswered);
}
