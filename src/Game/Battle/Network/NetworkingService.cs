using Korvu.Realtime;
using Quorvell;

namespace Korvu.Game.Battle.Network;

/// <summary>
/// Manages the connection to other players and the offline mode, and creates the network objects of the players in a
/// match.
/// </summary>
public sealed class NetworkingService : AsyncPunCallback, IServiceAsync, ILoadingScreenService
{
    const string prodVersion = "Prod";
    const int RandomCardBack = 12, LastKorvuId = 999;

    /// <summary>
    /// The address of the server and the signed-in player. Without them, only offline matches are possible.
    /// </summary>
    public static RealtimeSettings? settings
    {
        get;
        set => (field, earlyConnection) = (value, null);
    }

    public static NetworkingService? instance;
    public static Action<NetworkingService>? OnNetworkingServiceInitialised;

    public Template playerTemplate = new("HumanPlayer", item => item.Add<HumanPlayer>(player => player.isHuman = true));
    public Template computerTemplate = new("AIPlayer", item => item.Add<AIPlayer>());
    public Template ftueComputerTemplate = new("FTUE_AIPlayer", item => item.Add<AIPlayer>());

    /// <summary>The number of players that have been created for the current match.</summary>
    public int playersAdded;

    public Action? OnRegisterPlayers;

    /// <summary>Raised when the connection is no longer needed for the match.</summary>
    public Action? OnGameFinished;

    static Task<RealtimeClient>? earlyConnection;

    public static RealtimeClient Client { get; private set; } = null!;

    public static bool Ready => instance is not null;

    public static bool IsConnected => Client is { IsConnectedAndReady: true };

    public static bool IsServerUnavailable =>
        Client is
        {
            IsConnected: false, DisconnectedCause: DisconnectCause.MaxCcuReached
            or DisconnectCause.ExceptionOnConnect
        };

    public string EssentialsLoadingMessage => "Connecting to other players...";

    public string FinalLoadingMessage => "Logging in...";

    public string LoadingScreenMessage => "Logging in...";

    public float PercentComplete => 0;

    protected override RealtimeClient Connection => Client;

    /// <summary>Starts connecting while the game is still loading. The service uses this connection later.</summary>
    public static void ConnectEarly() => earlyConnection = Connect(settings!);

    public async Task InitEssentials()
    {
        instance = this;
        Client = settings is null ? MakeClient(new() { Address = () => "" })
            : await (earlyConnection ?? Connect(settings));
        Client.AddCallbacks(this);
        if (settings is null)
            Client.OfflineMode = true;
        await AsyncConnectUsingSettings();
        Log.Info("Connected to other players.");
        OnNetworkingServiceInitialised?.Invoke(this);
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>Connects to the server and waits until that succeeds.</summary>
    public async Task<bool> AsyncConnectUsingSettings()
    {
        // A previous connection may still be closing.
        for (; !Client.IsConnectedAndReady; await World.MainThread.NextFrame())
            Client.Connect();
        return true;
    }

    public void SetOfflineMode(bool _setOffline)
    {
        setOfflineAfterDisconnect = false;
        if (_setOffline && Client.IsConnected && !Client.OfflineMode)
        {
            setOfflineAfterDisconnect = true;
            Client.Disconnect();
            return;
        }
        if (settings is null)
        {
            // In offline mode there is no server to return to.
            Client.LeaveRoom();
            return;
        }
        Client.OfflineMode = _setOffline;
        if (!_setOffline && !Client.IsConnected)
            AsyncConnectUsingSettings().Forget();
    }

    public void SpawnClientViews()
    {
        var account = GameplayService.Account;
        var deck = account.CurrentPlayerDeck;
        var message = new InstantiateMessage
        {
            korvuID = deck?.kavomariID ?? 0,
            playFabID = account.UserMasterId,
            korvuPowerID = deck?.kavomariPower ?? 0,
            cardBackId = deck?.cardBack == RandomCardBack ? account.GetRandomOwnedCardBack() : deck?.cardBack ?? 0,
        };
        Spawn(playerTemplate, message);
        if (!Client.OfflineMode)
            return;
        message.korvuID = Random.Shared.Next(1, LastKorvuId + 1);
        message.cardBackId = deck?.cardBack ?? 0;
        Spawn(GameplayService.Panels.IsTutorialActive ? ftueComputerTemplate : computerTemplate, message);
    }

    /// <summary>Creates the players for the tutorial, who need no decks.</summary>
    public void SpawnFTUEClientViews()
    {
        var message = new InstantiateMessage
        {
            korvuID = 1, playFabID = GameplayService.Account.UserMasterId, korvuPowerID = 3,
        };
        Spawn(playerTemplate, message);
        if (!Client.OfflineMode)
            return;
        message.korvuID = Random.Shared.Next(1, LastKorvuId + 1);
        message.korvuPowerID = 1;
        Spawn(ftueComputerTemplate, message);
    }

    public void PhotonPlayerInstantiated() => Log.Info($"{++playersAdded} players in the match.");

    public void RegisterPlayers() => OnRegisterPlayers?.Invoke();

    public void CleanUpCallBacks()
    {
        playersAdded = 0;
        OnRegisterPlayers = null;
    }

    public void GameFinished()
    {
        if (Client.OfflineMode)
            SetOfflineMode(false);
        OnGameFinished?.Invoke();
        CleanUpCallBacks();
    }

    protected override void CreateObject(NetworkObject item)
    {
        Template[] templates = [playerTemplate, computerTemplate, ftueComputerTemplate];
        if (Array.Find(templates, x => x.Name == item.Template) is { } template
            && Client.Room?.Find(item.Owner) is { } owner)
            template.Instantiate<Player>(Object).OnInstantiate(new RoomMember(Client, owner), item);
    }

    protected override void RemoveObject(NetworkObject item)
    {
        foreach (var player in Object.AllInChildren<Player>().ToArray())
            if (player.viewID == item.ViewId)
                player.Object.DestroyNow();
    }

    static async Task<RealtimeClient> Connect(RealtimeSettings connection)
    {
        await Task.WhenAll(ServerService.Address, Task.Run(RealtimeClient.Prepare));
        var client = MakeClient(connection);
        client.Connect();
        return client;
    }

    static RealtimeClient MakeClient(RealtimeSettings connection)
    {
        connection.AppVersion = prodVersion + CurrentBundleVersion.Version;
        return new RealtimeClient(connection);
    }

    static void Spawn(Template template, InstantiateMessage message) =>
        Client.CreateObject(template.Name, [message.SeralizeData()]);
}
