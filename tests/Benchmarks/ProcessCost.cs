using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>Measures the resources that another process uses.</summary>
static class ProcessCost
{
    public static double GetUsedCpuSeconds(int id)
    {
        using var process = Process.GetProcessById(id);
        return process.TotalProcessorTime.TotalSeconds;
    }

    public static double GetMemoryMegabytes(int id)
    {
        using var process = Process.GetProcessById(id);
        return process.WorkingSet64 / (double)(1 << 20);
    }

    /// <summary>Measures for ten seconds, and returns a text such as "12% of a core".</summary>
    public static string MeasureCpuShareAsText(int id)
    {
        const int measuredSeconds = 10;
        var cpuSecondsBefore = GetUsedCpuSeconds(id);
        Thread.Sleep(measuredSeconds * 1000);
        return $"{(GetUsedCpuSeconds(id) - cpuSecondsBefore) / measuredSeconds:P0} of a core";
    }
}
