using System.Collections.Concurrent;

namespace Korvu.Engine.Diagnostics;

/// <summary>Values that are added to the reports of unhandled errors.</summary>
public static class CrashMetadata
{
    static readonly ConcurrentDictionary<string, string> Values = new();

    public static void Set(string key, string value) => Values[key] = value;

    internal static string Describe() =>
        string.Concat(Values.OrderBy(entry => entry.Key).Select(entry => $"\n{entry.Key}: {entry.Value}"));
}
