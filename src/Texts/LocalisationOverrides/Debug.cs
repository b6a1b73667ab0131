namespace LocalisationOverrides;

/// <summary>Reports problems with texts. The game writes these messages to its own log.</summary>
public static class Debug
{
    public static Action<string> Info { get; set; } = _ => { };
    public static Action<string> Warning { get; set; } = Console.Error.WriteLine;

    /// <summary>Only for damaged string tables.</summary>
    public static Action<string> Error { get; set; } = Console.Error.WriteLine;

    public static void LogInfo(string message, object? context = null) => Info(message);

    public static void LogWarning(string message, object? context = null) => Warning(message);

    /// <summary>Reports a missing text. This is only a warning, because the game can continue.</summary>
    public static void LogError(string message, object? context = null) => Warning(message);
}
