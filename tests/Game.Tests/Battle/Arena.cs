using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Tests;
using Korvu.Environment;
using Korvu.Game.Showroom;
using Korvu.Gameplay;

namespace Korvu.Game.Tests.Battle;

/// <summary>A match as players see it, with full boards.</summary>
public sealed class Arena : IDisposable
{
    readonly World world = new();

    public Arena(int width = 1280, int height = 720, string place = "terrace", bool isFull = true)
    {
        Window = new GameWindow(world, width: width, height: height);
        new Room(world).Camera.Object.Destroy();
        ArenaTemplates.Settings.debugEnvironment = ArenaTemplates.Settings.environments.First(template => template.Name == place);
        PracticeMatch.Start(world, isFull);
        PlayUntil(() => GameplayService.gameState is { gameStarted: true } && (!isFull || Own.BoardCards.Count == 7 && Enemy.BoardCards.Count == 7));
        Play(4);
        // The pictures of cards are painted beside the game.
        for (var i = 0; i < 200; i++)
        {
            Thread.Sleep(10);
            world.Step(0.01f);
        }
    }

    public GameWindow Window { get; }

    public static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    public static PlayerInfo Own => GameplayService.gameState.currentPlayer!;

    public static PlayerInfo Enemy => GameplayService.gameState.currentOpponent!;

    public void Play(float seconds)
    {
        for (; seconds > 0; seconds -= 1 / 30f)
            world.Step(1 / 30f);
    }

    public void PlayUntil(Func<bool> isTrue)
    {
        for (var end = world.Clock.Now + 120; !isTrue(); world.Step(1 / 30f))
            if (world.Clock.Now > end)
                throw new TimeoutException("What the test waits for does not happen.");
    }

    public FilmStrip Film(int columns = 3) => new(Window, columns);

    public void Save(string name) => Window.Save(Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png"));

    public void Dispose()
    {
        Window.Dispose();
        world.Dispose();
    }
}
