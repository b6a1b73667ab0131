/*
 * Builds a small world in which cards can be created and painted. The constructor connects the
 * texts, starts the card service, signs in a simulated player and places a camera. Tests then
 * advance the world with PlayUntil or Wait.
 */
using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Tests.Cards;

/// <summary>A world with all cards of the game, and a window if a size is given.</summary>
public sealed class CardFixture : IDisposable
{
    public CardFixture(int width = 0, int height = 0)
    {
        LocalisationSetup.ConnectTextsTo(World);
        LocManager.SetLanguage(LocLanguages.English);
        if (width > 0)
            Window = new GameWindow(World, width: width, height: height);
        Cards = new SceneObject("Cards").Add<CardService>();
        Cards.InitEssentials();
        SimulatedPlayer.SignIn();
        // Some tests count new textures, so the card renderer must create its own textures first.
        _ = CardRenderer.Instance;
        Camera = new SceneObject("Camera") { LocalPosition = new(0, 0, -10) }.Add<Camera>();
        Camera.FieldOfView = 30;
        (Camera.TopColor, Camera.BottomColor) = (Color.Parse("#F3DDAE"), Color.Parse("#D9A765"));
    }

    /// <summary>
    /// Initialised before the constructor body runs, which already needs it.
    /// </summary>
    public World World { get; } = new();

    public CardService Cards { get; }

    public GameWindow? Window { get; }

    public Camera Camera { get; }

    public void Wait(params IEnumerable<Task> tasks)
    {
        var allTasks = Task.WhenAll(tasks);
        PlayUntil(() => allTasks.IsCompleted);
        // The tasks are finished here, so this does not block; it rethrows the exception of a
        // failed one.
        allTasks.GetAwaiter().GetResult();
    }

    public void PlayUntil(Func<bool> isDone)
    {
        while (!isDone())
        {
            // Each pass advances the world by a sixtieth of a second, however long it really
            // takes.
            World.RunFrame(1 / 60f);
            Thread.Yield();
        }
    }

    /// <summary>
    /// Needs a fixture that was created with a width.
    /// </summary>
    public void SavePicture(string name) =>
        Window!.SaveScreenshot(Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png"));

    public void Dispose()
    {
        // The window was built on the world, so it is closed first.
        Window?.Dispose();
        World.Dispose();
    }
}
