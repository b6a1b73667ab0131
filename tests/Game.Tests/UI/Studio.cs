/*
 * Opens a window on a new world, fills an overlay canvas with one colour and runs a first frame,
 * so that callers can add widgets, step and save pictures. World comes from its property
 * initialiser, hence exists before the constructor connects texts to it.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Game.UI;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Tests.UI;

/// <summary>A window with an empty canvas, and a way to keep what it shows.</summary>
sealed class Studio : IDisposable
{
    readonly GameWindow window;

    public Studio(int width = 1280, int height = 720)
    {
        TextLookup.Connect(World);
        window = new GameWindow(World, width: width, height: height);
        Canvas = new SceneObject("Canvas").Add<Canvas>(made => made.Mode = CanvasMode.Overlay);
        // Screens wider than 1.8 to 1 scale by height: 1280 by 720 is 1.78 and scales by width.
        Canvas.Object.Add<CanvasScaler>(scaler => scaler.MatchWidthOrHeight = width > 1.8f * height ? 1 : 0);
        Canvas.Object.Add<Image>(image => image.Color = Color.Parse("#6FB6C9"));
        Step();
    }

    public World World { get; } = new();

    public Canvas Canvas { get; }

    public void Step(float seconds = 1 / 60f) => window.Step(seconds);

    public void Save(string name) =>
        window.Save(Path.Combine(Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName, name + ".png"));

    public void Dispose()
    {
        window.Dispose();
        World.Dispose();
    }
}
