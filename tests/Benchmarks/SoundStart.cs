using System.Diagnostics;
using Korvu.Game.Audio;
using Korvu.Records.Content;

namespace Korvu.Benchmarks;

/// <summary>Measures how much time the sounds add to the start of the game.</summary>
public sealed class SoundStart : IBenchmark
{
    public string Run()
    {
        // Loads the tables before the measurement starts.
        _ = GameTables.Shipped;
        using var world = new World();
        GameFrameworkBootstrapper.ResetStatics();
        var stopwatch = Stopwatch.StartNew();
        AudioService.Prefab.Template.Instantiate<AudioService>().InitEssentials();
        return $"{stopwatch.Elapsed.TotalMilliseconds:F0} ms";
    }
}
