using System.Diagnostics;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

/// <summary>A game without screens that can enter matches and leave them.</summary>
public sealed class MatchTable : IDisposable
{
    const string Battle = "Scn_Battle";

    readonly StateMachine root;
    readonly Stopwatch clock = Stopwatch.StartNew();
    Robot? robot;
    int dealt;

    /// The connection to other players. Without it, only the computer can be the opponent.
    public MatchTable(RealtimeSettings? settings = null, params Type[] others)
    {
        GameFrameworkBootstrapper.ResetStatics();
        NetworkingService.settings = settings;
        ServerService.Address = Task.FromResult(settings?.Address() ?? "");
        World.Register(Battle, _ => MatchScene.CreateObjects());
        new SceneObject("Settings").Add<SettingsManager>();
        root = new StateMachine("Root")
            .AddState(new State("Hub"))
            .AddState(new State("CardGame", (_, _) => GlobalCoroutine.StartGlobalCoroutine(LoadMatch())))
            .AddTransition("Hub", "CardGame").AddTransition("CardGame", "Hub").SetStartState("Hub");
        GameFSM.SetGameFSM(root);
        root.StartStateMachine();

        Run(new ServiceProvider([typeof(Rookie), typeof(AbilityService), .. others], false, false).InitServicesAsync());
        var services = new SceneObject("Services");
        services.KeepAcrossScenes();
        services.Add<CardService>().InitEssentials();
        GameplayService.networkingService = services.Add<NetworkingService>();
        Run(GameplayService.networkingService.InitEssentials());
        GameplayService.matchmakingService = services.Add<MatchmakingService>();
        services.Add<GameplayService>();
        GameplayService.matchmakingService.InitEssentials();
        ContentPlayer.SignIn();
    }

    public World World { get; } = new();

    /// <summary>How many seconds of game time pass in a real second when there are other players.</summary>
    public static double Speed { get; set; } = 20;

    public Rookie Account => Service.Get<Rookie>();

    public GameplayService Gameplay => GameplayService.Instance!;

    /// <summary>Whether a robot plays for the player.</summary>
    public bool HasRobot { get; init; } = true;

    public MatchmakingService Matchmaking => GameplayService.matchmakingService;

    public bool IsInHub => root.IsInState("Hub");

    /// <summary>The present match since its first step.</summary>
    public MatchLog? Log { get; private set; }

    public MatchRecorder? Recorder { get; private set; }

    public bool IsMatchOver => Log is not null && GameplayService.gameState.gameEnded;

    /// <summary>
    /// Plays until the condition is true, for at most this many seconds of game time. A real server always gets at
    /// least a minute, because it may be slow.
    /// </summary>
    public void PlayUntil(Func<bool> isTrue, double seconds = 60)
    {
        var patience = clock.Elapsed.TotalSeconds + (NetworkingService.settings is null ? 0 : 60);
        for (var end = World.Clock.Now + seconds; !isTrue(); Step())
            if (World.Clock.Now > end && clock.Elapsed.TotalSeconds > patience)
                throw new TimeoutException($"What the game waits for does not happen: {Describe()}");
    }

    public void Play(double seconds)
    {
        for (var end = World.Clock.Now + seconds; World.Clock.Now < end;)
            Step();
    }

    public void Step()
    {
        World.Step(1 / 30f);
        robot?.Play();
        // The others play in real time, only faster.
        if (NetworkingService.settings is not null
            && World.Clock.RealNow / Speed - clock.Elapsed.TotalSeconds is > 0 and var ahead)
            Thread.Sleep(TimeSpan.FromSeconds(ahead));
    }

    /// <summary>The referee's copy of the match, and this device's copy.</summary>
    public static GameState[] Copies => [MasterServerManager.Instance!.gameState, GameplayService.gameState];

    /// <summary>
    /// Gives a card to a player in both copies of the match. If it is in the local player's hand,
    /// <see cref="Player.TryPlayCard"/> can play it.
    /// </summary>
    /// <returns>The card in this device's copy.</returns>
    public RuntimeCard Deal(PlayerInfo player, int id, GameEnums.GameZonesEnum zone = GameEnums.GameZonesEnum.Hand)
    {
        dealt++;
        return Array.ConvertAll(Copies, Give)[^1];

        RuntimeCard Give(GameState copy)
        {
            var owner = copy.GetPlayer(player.photonID)!;
            var card = PracticeMatch.CreateCard(copy, owner, id, 100_000 + dealt);
            owner.namedZones[zone].AddCard(card);
            return card;
        }
    }

    /// <summary>Returns to the place where matches are found.</summary>
    public void Leave()
    {
        (robot, Log, Recorder) = (null, null, null);
        Gameplay.EndGame();
        GameplayService.networkingService.GameFinished();
        if (!IsInHub)
            root.ChangeState("Hub");
    }

    public void Dispose()
    {
        GameFrameworkBootstrapper.ResetStatics();
        World.Dispose();
    }

    void Run(Task task)
    {
        PlayUntil(() => task.IsCompleted, seconds: 1000);
        task.GetAwaiter().GetResult();
    }

    string Describe()
    {
        var state = GameplayService.gameState;
        var queue = Gameplay.gameplayActionQueue;
        return $"hub {IsInHub}, started {state.gameStarted}, ended {state.gameEnded}, turn {state.turn}, own turn {state.currentPlayer?.isActivePlayer}, "
            + $"settled {GameplayService.steps.IsIdle}, draws awaited {state.clock.DrawsAwaited}, queue {queue?.GetQueueLength()} idle {queue?.IsIdle}, "
            + $"end of turn waits {GameplayActionQueue.endTurnEnumerator is not null}";
    }

    IEnumerator LoadMatch()
    {
        (robot, Log, Recorder) = (null, null, null);
        Gameplay.StartGame();
        var load = World.Load(Battle);
        while (!load.IsDone)
            yield return null;
        Gameplay.GameplayInitalised += Begin;
        Gameplay.InitialiseGameplay();
    }

    void Begin()
    {
        Gameplay.GameplayInitalised -= Begin;
        (robot, Log, Recorder) = (HasRobot ? new Robot() : null, new MatchLog(), new MatchRecorder());
    }
}
