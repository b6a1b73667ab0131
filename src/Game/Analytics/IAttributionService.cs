namespace Korvu.Analytics;

/// <summary>
/// Knows which advertisement brought a player. The platform has to set <see cref="Device"/>, which is null on desktop
/// computers.
/// </summary>
public interface IAttributionService
{
    static IAttributionService? Device { get; set; }

    string? AdvertisingId { get; }

    /// <param name="sessionAnswered">Receives whether a session has started, and the advertising id.</param>
    void Start(string appToken, Action<bool, string> sessionAnswered);
}
