using System.Text.Json;

namespace Quorvell.GameFramework;

/// <summary>
/// Saves how long the initialisation of each service took. The page chrome://tracing can show the file.
/// </summary>
static class StartupTrace
{
    internal static void Write(string path, LoadingServicesCollection essentials, LoadingServicesCollection finals)
    {
        var events = essentials.TraceEntries.Select(entry => CreateEvent(entry, ""))
            .Concat(finals.TraceEntries.Select(entry => CreateEvent(entry, " - FINAL")));
        var trace = new
        {
            meta_user = "korvu",
            meta_cpu_count = System.Environment.ProcessorCount,
            traceEvents = events,
        };
        File.WriteAllText(path, JsonSerializer.Serialize(trace));
        essentials.TraceEntries.Clear();
        finals.TraceEntries.Clear();
    }

    static object CreateEvent(Entry entry, string suffix) => new
    {
        pid = 1,
        tid = entry.Index,
        // The start and the duration are in microseconds.
        ts = (int)(entry.StartTime * 1_000_000),
        dur = entry.Milliseconds * 1000,
        ph = "X",
        name = $"{entry.Service} ({entry.Milliseconds}ms){suffix}",
        args = new { ms = entry.Milliseconds },
    };

    internal readonly record struct Entry(string Service, int Index, double StartTime, long Milliseconds);
}
