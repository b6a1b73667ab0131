using System.Diagnostics;
using Korvu.Audio;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Records.Content;
using Quorvell.Events;
using Quorvell.Singleton;

namespace Korvu.Gameplay;

/// <summary>Creates a match on this device, and removes it at the end.</summary>
[Inject(typeof(NetworkingService), typeof(MatchmakingService))]
public sealed partial class GameplayService : MonoSingleton<GameplayService>, IServiceStandard
{
    const float PlayerRegistrationDelay = 0.25f, ResultsDelay = 2, MaxInterruptionPopupTime = 5;
    const int MinAIKorvuId = 10000, MaxAIKorvuId = 99998;

    public static NetworkingService networkingService = null!;
    public static MatchmakingService matchmakingService = null!;

    public static SO_GameZone_GSImported gameZone_GSImported = GameTables.Shipped.GameZones;
    public static SO_CardPassives_GSImported passives_GSImported = GameTables.Shipped.CardPassives;
    public static SO_PlayerStats_GSImported playerStats_GSImported = GameTables.Shipped.PlayerStats;
    public static SO_CardStats_GSImported cardStats_GSImported = GameTables.Shipped.CardStats;
    public static SO_CardTypesData_GSImported cardTypes_GSImported = GameTables.Shipped.CardTypes;

    /// <summary>This device's copy of the match.</summary>
    public static GameState gameState = new(new VisibleMatchEnvironment());

    public static MatchSteps steps = new(gameState);

    public static GameplayLaunchContext launchContext { get; private set; }

    public Deck? defaultDeck;

    public string opponentName = "";

    public bool localPlayerDisconnected;

    // Battles without a screen, for tests and tools. In the game, BattleScene replaces both.
    public Template standardTemplate = HeadlessBattle.Template;
    public Template ftueTemplate = HeadlessBattle.Template;

    public TimeSpan JoinTimeout { get; set; } = TimeSpan.FromSeconds(20);

    public int arenaCount = 8;

    /// <summary>The index of the arena.</summary>
    public int enviornmentID;

    public GameplayController? gameplayController;
    public GameplayActionQueue? gameplayActionQueue;
    public IBattleScreen? battleScreen;
    public Action? StartGameAction;
    public Action? EndGameAction;

    SceneObject? battle;

    public enum GameplayLaunchContext { Standard = 0, FTUE = 1 }

    public event Action? GameplayInitalised;

    public bool gameplayInterrupted { get; private set; }

    internal static IPlayerDataForMatch PlayerData => Service.TryGet<IPlayerDataForMatch>() ?? MatchDefaults.Instance;

    internal static IMatchPanels Panels => Service.TryGet<IMatchPanels>() ?? MatchDefaults.Instance;

    internal static IBattleScreen Screen =>
        HasInstance && Instance!.battleScreen is { } screen ? screen : MatchDefaults.Instance;

    internal static GameplayActionQueue ActionQueue => Instance!.gameplayActionQueue!;

    public static void SetLaunchContext(GameplayLaunchContext context) => launchContext = context;

    public static void DestroyChildren(SceneObject parent)
    {
        foreach (var child in parent.Children.ToArray())
            child.Destroy();
    }

    public static void SetChildrenActive(SceneObject parent, bool active)
    {
        foreach (var child in parent.Children.ToArray())
            child.SetActive(active);
    }

    public void InitEssentials() { }

    public void InitFinal() { }

    public void Initialize() { }

    public void StartGame()
    {
        ResetGame();
        battle = (launchContext == GameplayLaunchContext.FTUE ? ftueTemplate : standardTemplate).Instantiate(Object);
        battle.Add<ConnectionMonitor>();
        gameState = new GameState(new VisibleMatchEnvironment());
        steps = new MatchSteps(gameState);
        opponentName = "";
        battleScreen = battle.GetInChildren<IBattleScreen>();
        gameplayController = battle.GetInChildren<GameplayController>();
        gameplayActionQueue = battle.GetInChildren<GameplayActionQueue>();
        gameplayActionQueue!.StartActionQueue();
        Screen.ResetAnimations();
        networkingService.OnTimeout -= OnTimeout;
        networkingService.OnTimeout += OnTimeout;
        World.Screen.OnFocusChanged -= OnFocusChanged;
        World.Screen.OnFocusChanged += OnFocusChanged;
        Screen.StartGameSetup();
        StartGameAction?.Invoke();
        localPlayerDisconnected = false;
    }

    public void InitialiseGameplay() => GlobalCoroutine.StartGlobalCoroutine(WaitForPlayers());

    public void EndGame()
    {
        networkingService.OnTimeout -= OnTimeout;
        World.Screen.OnFocusChanged -= OnFocusChanged;
        localPlayerDisconnected = false;
        gameplayActionQueue?.StopActionQueue();
        Screen.OnEndGame();
        EndGameAction?.Invoke();
        ResetGame();
    }

    public void GetSetNetworkedEnviornment(bool roomOwner, Room room)
    {
        if (roomOwner)
        {
            enviornmentID = Random.Shared.Next(arenaCount);
            if (!room.Properties.ContainsKey(CustomRoomProperties.EnviornmentID))
                NetworkingService.Client.ChangeRoom(new()
                {
                    Properties =
                        new Dictionary<string, object?> { [CustomRoomProperties.EnviornmentID] = enviornmentID },
                });
        }
        else if (room.Properties.GetValueOrDefault(CustomRoomProperties.EnviornmentID) is int chosenArena)
            enviornmentID = chosenArena;
    }

    public void SetUpRandomAIOpponent()
    {
        if (PlayerData.GetRandomAIOpponent() is not { } aiKorvu || gameState.currentOpponent is not { } opponent)
            return;
        aiKorvu.KorvuId = Random.Shared.Next(MinAIKorvuId, MaxAIKorvuId + 1);
        opponent.korvuData = new Korvu_LocalData(aiKorvu);
        opponent.playerName = aiKorvu.Name;
        PlayerData.GenerateAIDeckAsCopyOfPlayer(aiKorvu.KorvuId);
    }

    public void StartTurn(StartTurnMessage msg) => Screen.StartTurn(msg);

    /// <summary>
    /// Shows the results after a short wait. Called when the player has seen how the match was decided.
    /// </summary>
    public void OnEndGame()
    {
        if (!Object.IsActive)
            return;
        Screen.OnMatchDecided();
        StartRoutine(LateOnEndGame());
    }

    public IEnumerator OpponentDisconnectedOrForfeited()
    {
        if (localPlayerDisconnected)
            yield break;
        if (battle?.Get<ConnectionMonitor>() is { WasOpponentRecentlySilent: true })
            Panels.ShowOpponentConnectionLost();
        else
            Panels.ShowOpponentForfeited(isLocked: false);
        gameplayInterrupted = true;
        yield return WaitDuringInterruptionPopup();
        gameplayInterrupted = false;
        Panels.CloseInterruptionPopup();
    }

    IEnumerator WaitDuringInterruptionPopup()
    {
        for (var time = 0f; Panels.IsInterruptionPopupShown && time < MaxInterruptionPopupTime; time += Time.Delta)
            yield return null;
    }

    IEnumerator WaitForPlayers()
    {
        var (client, joinedBattle) = (NetworkingService.Client, battle);
        var (waitingTime, waitingTimeWhileConnected) = (Stopwatch.StartNew(), Stopwatch.StartNew());
        client.SendEvent(NetworkProtocol.OnClientLoadedIntoMatch, null, ReceiverGroup.All);
        if (matchmakingService.GetCurrentSession() is not { } session)
        {
            Log.Error("Current matchmaking session is null while loading into FSM_CardGame!");
            StartRoutine(LeaveWithoutOpponent());
            yield break;
        }
        while (!session.BothClientsInMatch)
        {
            if (LeaveIfOpponentMissing())
                yield break;
            yield return null;
        }

        Panels.UnloadAllRenders();
        if (Panels.IsPlayerInTutorial)
            networkingService.SpawnFTUEClientViews();
        else
            networkingService.SpawnClientViews();
        while (networkingService.playersAdded < 2)
        {
            if (LeaveIfOpponentMissing())
                yield break;
            yield return null;
        }

        Log.Info("Gameplay initialized");
        networkingService.RegisterPlayers();
        yield return Wait.Seconds(PlayerRegistrationDelay);
        while (!gameState.players.Any(static player => player.Value.isActivePlayer))
        {
            if (LeaveIfOpponentMissing())
                yield break;
            yield return null;
        }
        networkingService.CleanUpCallBacks();
        GameplayInitalised?.Invoke();

        // Returns true if this player leaves now or has already left.
        bool LeaveIfOpponentMissing()
        {
            var hasAlreadyLeft = localPlayerDisconnected || battle != joinedBattle;
            if (hasAlreadyLeft)
                return true;
            // After a connection problem, the opponent gets the whole JoinTimeout again.
            if (joinedBattle?.Get<ConnectionMonitor>() is { Problem: not ConnectionProblem.None })
                waitingTimeWhileConnected.Restart();
            var hasTimedOut = waitingTimeWhileConnected.Elapsed >= JoinTimeout
                || waitingTime.Elapsed >= 2 * RoomEndpoint.ReconnectTimeout;
            if (client.OfflineMode || (client.Room is { PlayerCount: >= 2 } && !hasTimedOut))
                return false;
            StartRoutine(LeaveWithoutOpponent());
            return true;
        }
    }

    IEnumerator LeaveWithoutOpponent()
    {
        networkingService.GameFinished();
        GameplayInitalised = null;
        matchmakingService.CancelMatchMaking();
        yield return GameFSM.FSM.ChangeStateAsync("Hub");
        yield return Wait.Until(() => Panels.IsMainMenuShown);
        Panels.ShowOpponentDidNotJoin();
    }

    IEnumerator LateOnEndGame()
    {
        yield return Wait.Seconds(ResultsDelay);
        yield return WaitDuringInterruptionPopup();
        Panels.ShowResults();
        EventManager.Fire(this, new Au_ShowPostBattleResults());
    }

    void ResetGame()
    {
        battle?.DestroyNow();
        battle = null;
        (battleScreen, gameplayController, gameplayActionQueue) = (null, null, null);
    }
}
