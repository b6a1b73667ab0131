using Korvu.Engine.Windows;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Tests.Cards;

/// <summary>A world with all cards of the game, and a window if a size is given.</summary>
public sealed class CardFixture : IDisposable
{
    public CardFixture(int width = 0, int height = 0)
    {
        TextLookup.Connect(World);
        LocManager.SetLanguage(LocLanguages.English);
        if (width > 0)
            Window = new GameWindow(World, width: width, height: height);
        Cards = new SceneObject("Cards").Add<CardService>();
        Cards.InitEssentials();
        SimulatedPlayer.SignIn();
        // Creates the card renderer now, because some tests count textures and must not count those of the renderer.
        _ = CardRenderer.Instance;
        Camera = new SceneObject("Camera") { LocalPosition = new(0, 0, -10) }.Add<Camera>();
        Camera.FieldOfView = 30;
        (Camera.TopColor, Camera.BottomColor) = (Color.Parse("#F3DDAE"), Color.Parse("#D9A765"));
    }

    public World World { get; } = new();

    public CardService Cards { get; }

    public GameWindow? Window { get; }

    public Camera Camera { get; }

    /// <summary>Steps until all tasks are completed.</summary>
    public void Wait(params IEnumerable<Task> work)
    {
        var all = Task.WhenAll(work);
        PlayUntil(() => all.IsCompleted);
        all.GetAwaiter().GetResult();
    }

    public void PlayUntil(Func<bool> isDone)
    {
        while (!isDone())
        {
            World.Step(1 / 60f);
            Thread.Yield();
        }
    }

    public void Save(string name) => Window!.Save(Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png"));

    public void Dispose()
    {
        Window?.Dispose();
        World.Dispose();
    }
}
