namespace Korvu.Analytics;

/// <summary>Finds out which advertisement brought the player.</summary>
public interface IAttributionService
{
    /// <summary>Null on desktop computers, which have no such service.</summary>
    static IAttributionService? Current { get; set; }

    string? AttributionId { get; }

    /// <summary>Starts the service. The callback receives whether it has started, and the attribution id.</summary>
    void Start(string appToken, Action<bool, string> onCompleted);
}
