/*
 * Sets up a table scene in a new world and lets FrameMeter time its window.
 */
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Tests.Table;

namespace Korvu.Benchmarks;

/// <summary>A match as it is drawn.</summary>
public sealed class DrawTable : IBenchmark
{
    public string Run()
    {
        using var world = new World();
        using var window = new GameWindow(world);
        // Constructing the scene is enough; nothing here needs the instance afterwards.
        _ = new TableScene();
        return FrameMeter.Measure(window);
    }
}
