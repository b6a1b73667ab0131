/*
 * Owns the realtime client that the sessions share, and creates and removes the player objects of
 * a match. ConnectBeforeInit can begin the connection early; InitEssentials takes it over or makes
 * its own, and finishes when the client is ready. During a match, the spawn methods send a
 * template name and a message, and CreatePlayer turns such a network object into a player.
 * GameFinished leaves offline mode, informs the listeners and clears what belonged to the match.
 */
using Korvu.Realtime;
using Quorvell;

namespace Korvu.Game.Battle.Network;

/// <summary>Connects the game to the server, or to a room on this device for offline matches.</summary>
public sealed class NetworkingService : AsyncPunCallback, IServiceAsync, ILoadingScreenService
{
    const string prodVersion = "Prod";
    const int IdForRandomCardBack = 12;
    // The Korvu id in the computer's InstantiateMessage is random, but has no effect: Player.OnInstantiate chooses the
    // computer's Korvu.
    const int MaxComputerKorvuId = 999;

    /// <summary>Null if only offline matches are possible.</summary>
    public static RealtimeSettings? settings
    {
        get;
        // New settings also drop a connection that was begun with the old ones. They must
        // therefore be set before ConnectBeforeInit, not after it.
        set => (field, connectionBeforeInit) = (value, null);
    }

    public static NetworkingService? instance;
    public static Action<NetworkingService>? OnNetworkingServiceInitialised;

    public Template playerTemplate =
        new("HumanPlayer", item => item.Add<HumanPlayer>(player => player.isHuman = true));
    public Template computerTemplate = new("AIPlayer", item => item.Add<AIPlayer>());
    public Template tutorialComputerTemplate = new("FTUE_AIPlayer", item => item.Add<AIPlayer>());

    public int playersAdded;

    public Action? OnRegisterPlayers;

    /// <summary>Raised when the player has left the match.</summary>
    public Action? OnGameFinished;

    static Task<RealtimeClient>? connectionBeforeInit;

    /// <summary>
    /// Null until InitEssentials has set it. IsConnected and IsServerUnavailable allow for this and
    /// are then false.
    /// </summary>
    public static RealtimeClient Client { get; private set; } = null!;

    public static bool Ready => instance is not null;

    public static bool IsConnected => Client is { IsConnectedAndReady: true };

    /// <summary>
    /// Only a full server or a failed attempt to connect counts. After any other cause of
    /// disconnection this is false.
    /// </summary>
    public static bool IsServerUnavailable =>
        Client is
        {
            IsConnected: false, LastDisconnectCause: DisconnectCause.MaxCcuReached
            or DisconnectCause.ExceptionOnConnect
        };

    public string EssentialsLoadingMessage => "Connecting to other players...";

    public string FinalLoadingMessage => "Logging in...";

    public string LoadingScreenMessage => "Logging in...";

    public float PercentComplete => 0;

    protected override RealtimeClient Connection => Client;

    public static void ConnectBeforeInit() => connectionBeforeInit = Connect(settings!);

    public async Task InitEssentials()
    {
        instance = this;
        // Without settings, no server is needed, because OfflineMode is set before the connect
        // loop below. Otherwise a connection begun early is used; if it has failed, its exception
        // surfaces here.
        Client = settings is null ? MakeClient(new() { GetServerAddress = () => "" })
            : await (connectionBeforeInit ?? Connect(settings));
        Client.AddCallbacks(this);
        if (settings is null)
            Client.OfflineMode = true;
        await AsyncConnectUsingSettings();
        Log.Info("Connected to other players.");
        OnNetworkingServiceInitialised?.Invoke(this);
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>
    /// The result is always true: the method tries again each frame and returns only when the
    /// client is ready.
    /// </summary>
    public async Task<bool> AsyncConnectUsingSettings()
    {
        // One call is not enough, because Connect does nothing while an earlier connection is still closing. Further
        // calls do not disturb a connection that is being made.
        for (; !Client.IsConnectedAndReady; await World.MainThread.NextFrame())
            Client.Connect();
        return true;
    }

    public void SetOfflineMode(bool _setOffline)
    {
        // Each call withdraws a switch that is still pending, so a match cancelled while the
        // connection is closing does not end up offline.
        setOfflineAfterDisconnect = false;
        if (_setOffline && Client.IsConnected && !Client.OfflineMode)
        {
            // A live connection has to close first, so the mode has not changed yet when this call
            // returns. A caller that needs it must wait for the disconnection, as
            // OfflineMatchmakingSession does.
            setOfflineAfterDisconnect = true;
            Client.Disconnect();
            return;
        }
        if (settings is null)
        {
            // The game stays offline, but still has to leave its room.
            Client.LeaveRoom();
            return;
        }
        Client.OfflineMode = _setOffline;
        // Reconnects in the background; the caller does not wait for it.
        if (!_setOffline && !Client.IsConnected)
            AsyncConnectUsingSettings().Forget();
    }

    /// <summary>Adds the player to the match, and the computer if the match is offline.</summary>
    public void SpawnClientViews()
    {
        var account = GameplayService.PlayerData;
        var deck = account.CurrentPlayerDeck;
        // Without a deck, the ids are 0. A card back of 12 is replaced by a random one that the
        // player owns.
        var message = new InstantiateMessage
        {
            korvuID = deck?.kavomariID ?? 0,
            playFabID = account.UserMasterId,
            korvuPowerID = deck?.kavomariPower ?? 0,
            cardBackId =
                deck?.cardBack == IdForRandomCardBack ? account.GetRandomOwnedCardBack() : deck?.cardBack ?? 0,
        };
        Spawn(playerTemplate, message);
        if (!Client.OfflineMode)
            return;
        // The player's data has already been serialized by Spawn, so the message can be reused.
        // The computer keeps the player's power and account id.
        message.korvuID = Random.Shared.Next(1, MaxComputerKorvuId + 1);
        message.cardBackId = deck?.cardBack ?? 0;
        // This condition is currently always false, because the tutorial uses SpawnFTUEClientViews.
        Spawn(GameplayService.Panels.IsPlayerInTutorial ? tutorialComputerTemplate : computerTemplate, message);
    }

    /// <summary>
    /// Uses fixed values instead of the player's deck, so the tutorial does not depend on one: the
    /// player gets power 3 and the computer power 1.
    /// </summary>
    public void SpawnFTUEClientViews()
    {
        var message = new InstantiateMessage
        {
            korvuID = 1, playFabID = GameplayService.PlayerData.UserMasterId, korvuPowerID = 3,
        };
        Spawn(playerTemplate, message);
        if (!Client.OfflineMode)
            return;
        message.korvuID = Random.Shared.Next(1, MaxComputerKorvuId + 1);
        message.korvuPowerID = 1;
        Spawn(tutorialComputerTemplate, message);
    }

    public void PhotonPlayerInstantiated() => Log.Info($"{++playersAdded} players in the match.");

    public void RegisterPlayers() => OnRegisterPlayers?.Invoke();

    /// <summary>
    /// OnGameFinished is not cleared, because MatchmakingService subscribes to it only once, in
    /// InitEssentials.
    /// </summary>
    public void CleanUpCallBacks()
    {
        playersAdded = 0;
        OnRegisterPlayers = null;
    }

    public void GameFinished()
    {
        // Offline mode is left before the listeners run. One of them is MatchmakingService, which
        // closes the session.
        if (Client.OfflineMode)
            SetOfflineMode(_setOffline: false);
        OnGameFinished?.Invoke();
        CleanUpCallBacks();
    }

    protected override void CreatePlayer(NetworkObject item)
    {
        // Objects with another template name, or whose owner is not found in the room, are
        // ignored.
        Template[] templates = [playerTemplate, computerTemplate, tutorialComputerTemplate];
        if (Array.Find(templates, candidate => candidate.Name == item.Template) is { } template
            && Client.Room?.Find(item.Owner) is { } owner)
            template.Instantiate<Player>(Object).OnInstantiate(new RoomMember(Client, owner), item);
    }

    protected override void DestroyPlayer(NetworkObject item)
    {
        // The copy is needed because destroying a player changes the children that are being
        // enumerated.
        foreach (var player in Object.GetAllInChildren<Player>().ToArray())
            if (player.viewID == item.ViewId)
                player.Object.DestroyNow();
    }

    static async Task<RealtimeClient> Connect(RealtimeSettings clientSettings)
    {
        // The address must be known before Connect. The preparation runs on another thread in the
        // meantime, so the two waits overlap.
        await Task.WhenAll(ServerService.Address, Task.Run(RealtimeClient.PrepareFirstConnection));
        var client = MakeClient(clientSettings);
        client.Connect();
        return client;
    }

    static RealtimeClient MakeClient(RealtimeSettings clientSettings)
    {
        clientSettings.AppVersion = prodVersion + CurrentBundleVersion.Version;
        return new RealtimeClient(clientSettings);
    }

    /// <summary>
    /// Only the name of the template is sent, so a new template also has to be added to the list in
    /// CreatePlayer.
    /// </summary>
    static void Spawn(Template template, InstantiateMessage message) =>
        Client.CreateNetworkObject(template.Name, [message.SeralizeData()]);
}
