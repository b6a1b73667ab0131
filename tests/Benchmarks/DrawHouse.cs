using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Benchmarks;

/// <summary>
/// Draws the house where the player's creatures live, at 1280 x 720. Five creatures move in their rooms and one in the
/// garden.
/// </summary>
public sealed class DrawHouse : IBenchmark
{
    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world, width: 1280, height: 720);
        Exhibits.Open("collection", world);
        for (var i = 0; i < 240; i++)
            window.RunFrame(1 / 60f);
        return FrameMeter.Measure(window);
    }
}
