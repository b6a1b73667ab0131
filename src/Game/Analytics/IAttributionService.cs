namespace Korvu.Analytics;

/// <summary>Finds out which advertisement brought the player.</summary>
public interface IAttributionService
{
    /// <summary>Null on desktop computers, which have no such service.</summary>
    static IAttributionService? Current { get; set; }

    string? AttributionId { get; }

    /// <param name="onCompleted">Receives whether the service has started, and the attribution id.</param>
    void Start(string appToken, Action<bool, string> onCompleted);
}
