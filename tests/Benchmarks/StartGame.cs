using System.Diagnostics;

namespace Korvu.Benchmarks;

/// <summary>How long a player waits from starting the program to its first frame.</summary>
public sealed class StartGame : IBenchmark
{
    public string Run()
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Korvu.dll")]) { RedirectStandardOutput = true };
        using var game = Process.Start(start)!;
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (!line.StartsWith("First frame"))
                continue;
            game.Kill();
            game.WaitForExit();
            return line;
        }
        return "The game ended before its first frame.";
    }
}
