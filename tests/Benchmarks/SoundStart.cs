using System.Diagnostics;
using Korvu.Game.Audio;
using Korvu.Records.Content;

namespace Korvu.Benchmarks;

/// <summary>What all the game's sounds cost its start, on the main thread. The tables are there already.</summary>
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
