/*
 * Opens the same battle in two window sizes, one after the other, each in its own world, and
 * measures the frames once the battle is ready and its clock stands still.
 */
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Benchmarks;

/// <summary>Measures how fast the game draws a paused battle.</summary>
public sealed class DrawBattle : IBenchmark
{
    public string Run() => $"at 1280 x 720 {Measure(1280, 720)}; at 1920 x 1080 {Measure(1920, 1080)}";

    static string Measure(int width, int height)
    {
        using var world = new World();
        using var window = new GameWindow(world, width: width, height: height);
        var battle = Exhibits.Open("battle-full", world);
        // The battle gets ready only while frames run, so each pass waits 5 ms of real time and
        // then advances the game by 1/30 s.
        while (!battle.IsReady())
        {
            Thread.Sleep(5);
            window.RunFrame(1 / 30f);
        }
        window.SaveScreenshot(Path.Combine(AppContext.BaseDirectory, $"battle-{height}.png"));
        world.Clock.Scale = 0;
        return FrameMeter.Measure(window);
    }
}
