using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Benchmarks;

/// <summary>Measures how fast the game draws the house in which the player's Korvu live.</summary>
public sealed class DrawHouse : IBenchmark
{
    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world, width: 1280, height: 720);
        Exhibits.Open("collection", world);
        const int warmUpFrameCount = 240;
        for (var i = 0; i < warmUpFrameCount; i++)
            window.RunFrame(1 / 60f);
        return FrameMeter.Measure(window);
    }
}
