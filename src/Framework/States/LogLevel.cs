namespace Quorvell.GameFramework;

/// <summary>How much the framework tells about its own work.</summary>
public enum LogLevel
{
    None = 0,
    ErrorOnly = 1,
    Standard = 2,
    Verbose = 3,
}
