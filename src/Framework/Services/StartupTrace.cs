/*
 * Writes the trace entries of both start-up phases to one JSON file and then empties them. Entries
 * of the final phase get a suffix, which tells a service's two events apart.
 */
using System.Text.Json;

namespace Quorvell.GameFramework;

/// <summary>Saves how long each service took to start, in a file for chrome://tracing.</summary>
static class StartupTrace
{
    internal static void WriteAndClear(string path, LoadingServicesCollection essentialsPhase,
        LoadingServicesCollection finalPhase)
    {
        var events = essentialsPhase.TraceEntries.Select(entry => CreateEvent(entry, suffix: ""))
            .Concat(finalPhase.TraceEntries.Select(entry => CreateEvent(entry, suffix: " - FINAL")));
        var trace = new
        {
            meta_user = "korvu",
            meta_cpu_count = System.Environment.ProcessorCount,
            traceEvents = events,
        };
        // The events are a lazy query that is evaluated during serialisation, so the entries must
        // not be cleared before this line.
        File.WriteAllText(path, JsonSerializer.Serialize(trace));
        essentialsPhase.TraceEntries.Clear();
        finalPhase.TraceEntries.Clear();
    }

    /// <summary>
    /// StartTime is in seconds: a start at 1.5 with a duration of 20 ms gives ts 1500000 and dur
    /// 20000.
    /// </summary>
    static object CreateEvent(Entry entry, string suffix) => new
    {
        pid = 1,
        tid = entry.Index,
        // ts and dur are in microseconds.
        ts = (int)(entry.StartTime * 1_000_000),
        dur = entry.DurationMilliseconds * 1000,
        ph = "X",
        name = $"{entry.Service} ({entry.DurationMilliseconds}ms){suffix}",
        args = new { ms = entry.DurationMilliseconds },
    };

    internal readonly record struct Entry(string Service, int Index, double StartTime, long DurationMilliseconds);
}
