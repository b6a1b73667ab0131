/*
 * Names how serious a log message is, from the least serious value to the most serious.
 */
namespace Korvu.Engine.Diagnostics;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}
