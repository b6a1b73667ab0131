namespace LocalisationOverrides;

/// <summary>The log of the text look-up. The host of the game sets where it goes.</summary>
public static class Debug
{
    public static Action<string> Info { get; set; } = _ => { };
    public static Action<string> Warning { get; set; } = Console.Error.WriteLine;

    public static void LogInfo(string message, object? context = null) => Info(message);

    public static void LogWarning(string message, object? context = null) => Warning(message);

    /// <summary>A text that is missing never stops the game, so its errors are warnings.</summary>
    public static void LogError(string message, object? context = null) => Warning(message);
}
