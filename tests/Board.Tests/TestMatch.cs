using Korvu.Engine.Tests;
using Korvu.Engine.Windows;
using Korvu.Environment;
using Korvu.Game.Audio;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Board.Tests;

/// <summary>A match in a window, in which both players begin with seven fighters.</summary>
/// <remarks>
/// Create it in the test method. If the constructor of the test class created it, xUnit could wait forever after the test
/// for work that needs further frames.
/// </remarks>
public sealed class TestMatch : IDisposable
{
    const float StepSeconds = 0.1f;
    const float SecondsUntilFightersLand = 12;

    readonly World world = new();

    public TestMatch() : this("terrace", 1280, 720) { }

    public TestMatch(string arenaName, int width, int height)
    {
        // Sounds from an earlier test belong to a world that has been disposed.
        StaticAudioLoadingManager.UnloadAllInGameAudioData();
        Window = new GameWindow(world, width: width, height: height) { DrawsFrames = false };
        // The showroom starts the game's services.
        var showroom = new ExhibitWithoutServer(world);
        // The match has its own camera.
        showroom.Camera.Object.Destroy();
        ArenaTemplates.Settings.debugEnvironment =
            ArenaTemplates.Settings.environments.First(template => template.Name == arenaName);
        DemoMatch.Start(world, fightersPerPlayer: 7);
        AdvanceUntil(() => GameplayService.gameState is { gameStarted: true } && Player.BoardCards.Count == 7
            && Opponent.BoardCards.Count == 7);
        // With the usual Life, seven fighters could defeat the player in a single turn.
        foreach (var state in StateCopies)
        {
            var life = state.GetPlayer(Player.photonID)!.life;
            life.baseValue = life.maxValue = 90;
        }
        Advance(SecondsUntilFightersLand);
        WaitForCardsAndKorvu();
    }

    public World World => world;

    public GameWindow Window { get; }

    public static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    public static PlayerInfo Player => GameplayService.gameState.currentPlayer!;

    public static PlayerInfo Opponent => GameplayService.gameState.currentOpponent!;

    /// <summary>
    /// The referee's copy of the match, which decides what is allowed, and the copy that the screen shows.
    /// </summary>
    public static GameState[] StateCopies => [MasterServerManager.Instance!.gameState, GameplayService.gameState];

    /// <summary>The same fighter in all <see cref="StateCopies"/>.</summary>
    public static RuntimeCard[] GetCopies(RuntimeCard fighter) => Array.ConvertAll(StateCopies, state =>
        state.GetPlayer(fighter.ownerPlayer!.photonID)!.GetZoneCard(GameZonesEnum.Board, fighter.instanceId)!);

    public void MoveTo(string arenaName)
    {
        var manager = EnvironmentManager.Instance!;
        foreach (var oldObject in new[] { manager.arena!, manager.environmentCamera!.Object, manager.Object })
            oldObject.DestroyNow();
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

    public void AdvanceUntil(Func<bool> condition)
    {
        for (var deadline = world.Clock.Now + 120; !condition(); world.RunFrame(StepSeconds))
            if (world.Clock.Now > deadline)
                throw new TimeoutException(
                    $"The condition did not become true. Match ended: {GameplayService.gameState.gameEnded}, "
                    + $"life: {Player.lifeAndArmor} to {Opponent.lifeAndArmor}, "
                    + $"turn: {Screen.GetTurnHistory.Count}, player's turn: {Player.isActivePlayer}, "
                    + $"all steps complete: {GameplayService.steps.IsIdle}.");
    }

    public void WaitInRealTime(Func<bool> condition)
    {
        while (!condition())
        {
            Thread.Sleep(10);
            world.RunFrame(0.01f);
        }
    }

    void WaitForCardsAndKorvu()
    {
        Window.DrawsFrames = true;
        for (var i = 0; i < 3; i++)
            world.RunFrame(0.01f);
        Window.DrawsFrames = false;
        WaitInRealTime(() => IHasLoadingState.AreAllReady(world)
            && world.FindAll<KorvuBuilderController>()
                .All(static builder => builder.currentKorvuAssigned is not null));
    }

    public FilmStrip CreateFilmStrip(int columnCount) => new(Window, columnCount);

    public void Save(string name) =>
        Window.SaveScreenshot(Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png"));

    public void Dispose()
    {
        Window.Dispose();
        world.Dispose();
    }
}
