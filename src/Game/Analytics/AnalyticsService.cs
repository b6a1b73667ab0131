namespace Korvu.Analytics;

/// <summary>Tells whoever listens what players do. Nobody does yet.</summary>
public static class AnalyticsService
{
    public static event Action<string, (string Name, object Value)[]>? Logged;

    public static void LogEvent(string _eventName, params (string, object)[] _parameters) => Logged?.Invoke(_eventName, _parameters);
}
