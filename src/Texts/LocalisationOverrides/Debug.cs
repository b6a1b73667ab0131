namespace LocalisationOverrides;

/// <summary>The log of the text look-up. The program that uses it decides where messages are written.</summary>
public static class Debug
{
    public static Action<string> Info { get; set; } = _ => { };
    public static Action<string> Warning { get; set; } = Console.Error.WriteLine;

    /// <summary>Reports a damaged string table.</summary>
    public static Action<string> Error { get; set; } = Console.Error.WriteLine;

    public static void LogInfo(string message, object? context = null) => Info(message);

    public static void LogWarning(string message, object? context = null) => Warning(message);

    /// <summary>Only a warning, because a missing text never stops the game.</summary>
    public static void LogError(string message, object? context = null) => Warning(message);
}
