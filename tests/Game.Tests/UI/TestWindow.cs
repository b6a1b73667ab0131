/*
 * Combines a world with texts, a window and a camera with a two-coloured background, for tests
 * that need to draw. AddCanvas is static and is given no world, so call it after creating the
 * window.
 */
using Korvu.Engine.Windows;

namespace Korvu.Game.Tests.UI;

sealed class TestWindow : IDisposable
{
    readonly GameWindow window;

    public TestWindow(int width = 1280, int height = 720)
    {
        LocalisationSetup.ConnectTextsTo(World);
        window = new GameWindow(World, width: width, height: height);
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.TopColor, camera.BottomColor) = (Color.Parse("#8FD0DC"), Color.Parse("#4F9AB8"));
    }

    public World World { get; } = new();

    public static Canvas AddCanvas()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>(newCanvas => newCanvas.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        return canvas;
    }

    public void Step(float seconds = 1 / 60f) => window.RunFrame(seconds);

    public void FinishAnimations()
    {
        // Several long frames rather than one, so that an animation started by the end of another
        // can finish too.
        for (var i = 0; i < 3; i++)
            Step(1);
    }

    public void SaveScreenshot(string name) =>
        window.SaveScreenshot(Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png"));

    public void Dispose()
    {
        // The window uses the world, so it goes first.
        window.Dispose();
        World.Dispose();
    }
}
