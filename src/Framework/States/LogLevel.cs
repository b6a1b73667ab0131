/*
 * Higher values log more, so levels can be compared by size.
 */
namespace Quorvell.GameFramework;

public enum LogLevel
{
    None = 0,
    ErrorOnly = 1,
    Standard = 2,
    Verbose = 3,
}
