using Korvu.Engine.Tests;
using Korvu.Engine.Windows;
using Korvu.Environment;
using Korvu.Game.Audio;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Board.Tests;

/// <summary>
/// A match as players see it, with full boards. Only the frames that are saved as pictures are drawn.
/// </summary>
public sealed class Arena : IDisposable
{
    const float StepSeconds = 0.1f;

    /// <summary>Seconds until all fighters have landed.</summary>
    const float ArrivalSeconds = 12;

    readonly World world = new();

    public Arena() : this("terrace", 1280, 720) { }

    public Arena(string place, int width, int height)
    {
        // An interrupted match may have left sounds behind whose world no longer exists.
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        Window = new GameWindow(world, width: width, height: height) { DrawsFrames = false };
        new ExhibitRoom(world).Camera.Object.Destroy();
        ArenaTemplates.Settings.debugEnvironment =
            ArenaTemplates.Settings.environments.First(template => template.Name == place);
        PracticeMatch.Start(world, fighterCount: 7);
        AdvanceUntil(() => GameplayService.gameState is { gameStarted: true } && Own.BoardCards.Count == 7
            && Enemy.BoardCards.Count == 7);
        // Seven fighters would defeat the hero in a single turn.
        foreach (var copy in new[] { MasterServerManager.Instance!.gameState, GameplayService.gameState })
        {
            var life = copy.GetPlayer(Own.photonID)!.life;
            life.baseValue = life.maxValue = 90;
        }
        Advance(ArrivalSeconds);
        WaitForPictures();
    }

    public World World => world;

    public GameWindow Window { get; }

    public static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    public static PlayerInfo Own => GameplayService.gameState.currentPlayer!;

    public static PlayerInfo Enemy => GameplayService.gameState.currentOpponent!;

    /// <summary>Moves the match to another arena.</summary>
    public void MoveTo(string place)
    {
        var manager = EnvironmentManager.Instance!;
        foreach (var part in new[] { manager.arena!, manager.environmentCamera!.Object, manager.Object })
            part.DestroyNow();
        ArenaTemplates.Settings.debugEnvironment =
            ArenaTemplates.Settings.environments.First(template => template.Name == place);
        new SceneObject("Environment").Add<EnvironmentManager>();
        Advance(1);
    }

    public void Advance(float seconds)
    {
        for (; seconds > 0; seconds -= StepSeconds)
            world.Step(StepSeconds);
    }

    public void AdvanceUntil(Func<bool> isTrue)
    {
        for (var end = world.Clock.Now + 120; !isTrue(); world.Step(StepSeconds))
            if (world.Clock.Now > end)
                throw new TimeoutException(
                    $"The condition did not become true. Match ended: {GameplayService.gameState.gameEnded}, "
                    + $"life: {Own.damageToDefeat} to {Enemy.damageToDefeat}, "
                    + $"turn: {Screen.GetTurnHistory.Count}, player's turn: {Own.isActivePlayer}, "
                    + $"all steps complete: {GameplayService.steps.IsIdle}.");
    }

    /// <summary>
    /// Waits in real time for work on other threads. At the usual speed of the tests, the turn would end first and the
    /// opponent would play.
    /// </summary>
    public void WaitUntil(Func<bool> isTrue)
    {
        while (!isTrue())
        {
            Thread.Sleep(10);
            world.Step(0.01f);
        }
    }

    /// <summary>Pictures are painted on other threads after a frame has requested them.</summary>
    void WaitForPictures()
    {
        Window.DrawsFrames = true;
        for (var i = 0; i < 3; i++)
            world.Step(0.01f);
        Window.DrawsFrames = false;
        WaitUntil(() => IAsyncPicture.AllPainted(world)
            && world.FindAll<KorvuBuilderController>()
                .All(static creature => creature.currentKorvuAssigned is not null));
    }

    public FilmStrip CreateFilmStrip(int columns) => new(Window, columns);

    public void Save(string name) => Window.Save(Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png"));

    public void Dispose()
    {
        Window.Dispose();
        world.Dispose();
    }
}
