namespace LocalisationOverrides;

/// <summary>The log of the text look-up. The program that hosts it says where the lines go.</summary>
public static class Debug
{
    public static Action<string> Info { get; set; } = _ => { };
    public static Action<string> Warning { get; set; } = Console.Error.WriteLine;

    /// <summary>For a string table that is broken.</summary>
    public static Action<string> Error { get; set; } = Console.Error.WriteLine;

    public static void LogInfo(string message, object? context = null) => Info(message);

    public static void LogWarning(string message, object? context = null) => Warning(message);

    /// <summary>A missing text never stops the game, so this is a warning too.</summary>
    public static void LogError(string message, object? context = null) => Warning(message);
}
