using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>What another process takes from the machine.</summary>
static class ProcessCost
{
    /// <summary>Seconds that all of its threads have worked so far.</summary>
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

    /// <summary>How much of one core it uses while nobody touches it.</summary>
    public static string Share(int id)
    {
        const int seconds = 10;
        var before = Seconds(id);
        Thread.Sleep(seconds * 1000);
        return $"{(Seconds(id) - before) / seconds:P0} of a core";
    }
}
