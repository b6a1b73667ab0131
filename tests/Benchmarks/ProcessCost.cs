using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>Measures the resources that another process uses.</summary>
static class ProcessCost
{
    /// <summary>Returns the processor time that the process has used so far.</summary>
    public static double GetCpuSeconds(int id)
    {
        using var process = Process.GetProcessById(id);
        return process.TotalProcessorTime.TotalSeconds;
    }

    public static double GetMemoryMegabytes(int id)
    {
        using var process = Process.GetProcessById(id);
        return process.WorkingSet64 / (double)(1 << 20);
    }

    /// <summary>
    /// Measures for ten seconds how much of a core the process uses. Returns a text such as "12% of a core".
    /// </summary>
    public static string MeasureCpuShare(int id)
    {
        const int seconds = 10;
        var before = GetCpuSeconds(id);
        Thread.Sleep(seconds * 1000);
        return $"{(GetCpuSeconds(id) - before) / seconds:P0} of a core";
    }
}
