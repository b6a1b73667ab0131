namespace LocalisationOverrides;

/// <summary>The log of the text look-up. The program decides where the messages are written.</summary>
public static class Debug
{
    public static Action<string> Info { get; set; } = _ => { };
    public static Action<string> Warning { get; set; } = Console.Error.WriteLine;

    /// <summary>Reports a damaged string table.</summary>
    public static Action<string> Error { get; set; } = Console.Error.WriteLine;

    public static void LogInfo(string message, object? context = null) => Info(message);

    public static void LogWarning(string message, object? context = null) => Warning(message);

    /// <summary>Logs a warning instead of an error, because a missing text does not stop the game.</summary>
    public static void LogError(string message, object? context = null) => Warning(message);
}
