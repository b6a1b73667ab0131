/*
 * Forwards messages to the engine's log at three levels and fixes the text format of categories
 * and task markers. The task methods go through Log, so their lines appear at information level.
 */
using EngineLog = Korvu.Engine.Diagnostics.Log;

namespace Quorvell.Log;

public static class QVLog
{
    public static void Log(string? _message) => EngineLog.Info(_message ?? "");

    /// <summary>
    /// Category "Net" and message "Ready" give "Net@ Ready"; a null part is written as nothing.
    /// </summary>
    public static void Log(string? _message, string? _category) => EngineLog.Info($"{_category}@ {_message}");

    public static void Warning(string? _message) => EngineLog.Warning(_message ?? "");

    public static void Warning(string? _message, string? _category) => EngineLog.Warning($"{_category}@ {_message}");

    public static void Error(string? _message) => EngineLog.Error(_message ?? "");

    public static void Error(string? _message, string? _category) => EngineLog.Error($"{_category}@ {_message}");

    /// <summary>
    /// Task "Load" gives "$ Start Load $".
    /// </summary>
    public static void LogTaskStart(string? _taskId) => Log($"$ Start {_taskId} $");

    public static void LogTaskStart(string? _taskId, string? _category) => Log($"$ Start {_taskId} $", _category);

    public static void LogTaskComplete(string? _taskId) => Log($"$ Finished {_taskId} $");

    public static void LogTaskComplete(string? _taskId, string? _category) => Log($"$ Finished {_taskId} $", _category);
}
