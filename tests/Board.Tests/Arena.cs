using Korvu.Engine.Tests;
using Korvu.Engine.Windows;
using Korvu.Environment;
using Korvu.Game.Audio;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Board.Tests;

/// <summary>
/// An arena with a match, as players see it. Each player begins with seven fighters. Only frames that are saved as
/// pictures are drawn.
/// </summary>
public sealed class Arena : IDisposable
{
    const float StepSeconds = 0.1f;

    /// <summary>Seconds until all fighters have landed.</summary>
    const float ArrivalSeconds = 12;

    readonly World world = new();

    public Arena() : this("terrace", 1280, 720) { }

    public Arena(string arenaName, int width, int height)
    {
        // The previous test may have left sounds that belong to its disposed world.
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        Window = new GameWindow(world, width: width, height: height) { DrawsFrames = false };
        new ExhibitRoom(world).Camera.Object.Destroy();
        ArenaTemplates.Settings.debugEnvironment =
            ArenaTemplates.Settings.environments.First(template => template.Name == arenaName);
        PracticeMatch.Start(world, fighterCount: 7);
        AdvanceUntil(() => GameplayService.gameState is { gameStarted: true } && Player.BoardCards.Count == 7
            && Opponent.BoardCards.Count == 7);
        // With the usual Life, seven fighters would defeat the hero in a single turn.
        foreach (var copy in new[] { MasterServerManager.Instance!.gameState, GameplayService.gameState })
        {
            var life = copy.GetPlayer(Player.photonID)!.life;
            life.baseValue = life.maxValue = 90;
        }
        Advance(ArrivalSeconds);
        WaitForCardsAndCreatures();
    }

    public World World => world;

    public GameWindow Window { get; }

    public static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    public static PlayerInfo Player => GameplayService.gameState.currentPlayer!;

    public static PlayerInfo Opponent => GameplayService.gameState.currentOpponent!;

    /// <summary>Moves the match to another arena.</summary>
    public void MoveTo(string arenaName)
    {
        var manager = EnvironmentManager.Instance!;
        foreach (var part in new[] { manager.arena!, manager.environmentCamera!.Object, manager.Object })
            part.DestroyNow();
        ArenaTemplates.Settings.debugEnvironment =
            ArenaTemplates.Settings.environments.First(template => template.Name == arenaName);
        new SceneObject("Environment").Add<EnvironmentManager>();
        Advance(1);
    }

    public void Advance(float seconds)
    {
        for (; seconds > 0; seconds -= StepSeconds)
            world.RunFrame(StepSeconds);
    }

    public void AdvanceUntil(Func<bool> isTrue)
    {
        for (var end = world.Clock.Now + 120; !isTrue(); world.RunFrame(StepSeconds))
            if (world.Clock.Now > end)
                throw new TimeoutException(
                    $"The condition did not become true. Match ended: {GameplayService.gameState.gameEnded}, "
                    + $"life: {Player.damageToDefeat} to {Opponent.damageToDefeat}, "
                    + $"turn: {Screen.GetTurnHistory.Count}, player's turn: {Player.isActivePlayer}, "
                    + $"all steps complete: {GameplayService.steps.IsIdle}.");
    }

    /// <summary>
    /// Waits for other threads while the match runs at normal speed. At the usual speed of the tests, the player's turn
    /// would end meanwhile.
    /// </summary>
    public void WaitInRealTime(Func<bool> isTrue)
    {
        while (!isTrue())
        {
            Thread.Sleep(10);
            world.RunFrame(0.01f);
        }
    }

    /// <summary>
    /// Waits until all cards and creatures are complete. Other threads paint the cards once a frame has been drawn.
    /// </summary>
    void WaitForCardsAndCreatures()
    {
        Window.DrawsFrames = true;
        for (var i = 0; i < 3; i++)
            world.RunFrame(0.01f);
        Window.DrawsFrames = false;
        WaitInRealTime(() => IAsyncPicture.AllPainted(world)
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
