namespace Korvu.Analytics;

/// <summary>Tells whoever listens what players do. Nobody does yet.</summary>
public static class AnalyticsService
{
    static string lastButtonPressed = "";

    public static event Action<string, (string Name, object Value)[]>? Logged;

    public static void LogEvent(string _eventName, params (string, object)[] _parameters) => Logged?.Invoke(_eventName, _parameters);

    /// <summary>The same button several times in a row counts once.</summary>
    public static void LogButtonPressed(string buttonName)
    {
        if (buttonName == lastButtonPressed)
            return;
        lastButtonPressed = buttonName;
        LogEvent("buttonClicked", ("buttonID", buttonName));
    }
}
