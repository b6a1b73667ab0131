using System.Diagnostics;
using Korvu.Game.Audio;
using Korvu.Records.Content;

namespace Korvu.Benchmarks;

/// <summary>Measures how long the start of the game waits for its sounds. The tables are loaded before.</summary>
public sealed class SoundStart : IBenchmark
{
    public string Run()
    {
        _ = GameTables.Shipped;
        using var world = new World();
        GameFrameworkBootstrapper.ResetStatics();
        var watch = Stopwatch.StartNew();
        AudioService.Prefab.Template.Instantiate<AudioService>().InitEssentials();
        return $"{watch.Elapsed.TotalMilliseconds:F0} ms";
    }
}
