namespace LocalisationOverrides;

/// <summary>Reports problems with texts.</summary>
public static class Debug
{
    public static Action<string> Info { get; set; } = _ => { };
    public static Action<string> Warning { get; set; } = Console.Error.WriteLine;
    public static Action<string> Error { get; set; } = Console.Error.WriteLine;

    public static void LogInfo(string message, object? context = null) => Info(message);

    public static void LogWarning(string message, object? context = null) => Warning(message);

    /// <summary>A missing text is only a warning, because the game can continue without it.</summary>
    public static void LogError(string message, object? context = null) => Warning(message);
}
