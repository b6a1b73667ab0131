using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>Measures the resources that another process uses.</summary>
static class ProcessCost
{
    /// <summary>The processor time of all its threads so far, in seconds.</summary>
    public static double Seconds(int id)
    {
        using var process = Process.GetProcessById(id);
        return process.TotalProcessorTime.TotalSeconds;
    }

    public static double Megabytes(int id)
    {
        using var process = Process.GetProcessById(id);
        return process.WorkingSet64 / (double)(1 << 20);
    }

    /// <summary>The share of one core that it uses while nobody touches it.</summary>
    public static string Share(int id)
    {
        const int seconds = 10;
        var before = Seconds(id);
        Thread.Sleep(seconds * 1000);
        return $"{(Seconds(id) - before) / seconds:P0} of a core";
    }
}
