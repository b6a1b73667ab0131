using Korvu.Engine.Scenes;
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Benchmarks;

/// <summary>A battle with seven fighters a side, at 1280 x 720, in which nobody does anything.</summary>
public sealed class DrawBattle : IBenchmark
{
    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world);
        var room = new Room(world);
        Exhibits.All["battle-full"](room);
        while (!room.IsReady())
        {
            // Creatures are modelled, and pictures painted, beside the game.
            Thread.Sleep(5);
            window.Step(1 / 30f);
        }
        window.Save(Path.Combine(AppContext.BaseDirectory, "battle.png"));
        world.Clock.Scale = 0;
        return FrameMeter.Measure(window);
    }
}
