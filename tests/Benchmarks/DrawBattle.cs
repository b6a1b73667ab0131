using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Benchmarks;

/// <summary>
/// Draws a battle with seven fighters on each side, in a small and in a large window. The players do nothing.
/// </summary>
public sealed class DrawBattle : IBenchmark
{
    public string Run() => $"at 1280 x 720 {Draw(1280, 720)}; at 1920 x 1080 {Draw(1920, 1080)}";

    static string Draw(int width, int height)
    {
        using var world = new World();
        using var window = new GameWindow(world, width: width, height: height);
        var battle = Exhibits.Open("battle-full", world);
        while (!battle.IsReady())
        {
            // Creatures and pictures are created on other threads.
            Thread.Sleep(5);
            window.Step(1 / 30f);
        }
        window.Save(Path.Combine(AppContext.BaseDirectory, $"battle-{height}.png"));
        world.Clock.Scale = 0;
        return FrameMeter.Measure(window);
    }
}
