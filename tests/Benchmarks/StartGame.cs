using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>How long a player waits from starting the program to its first frame, and to the first screen on which he can do something.</summary>
public sealed class StartGame : IBenchmark
{
    public string Run()
    {
        var clock = Stopwatch.StartNew();
        using var game = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Korvu.dll")]) { RedirectStandardOutput = true })!;
        var firstFrame = "";
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith("First frame"))
                firstFrame = line;
            if (!line.Contains("Scene Transitioned!"))
                continue;
            var ready = clock.Elapsed.TotalSeconds;
            game.Kill();
            game.WaitForExit();
            return $"{firstFrame}, first screen after {ready:F2} s";
        }
        return "The game ended before its first screen.";
    }
}
