using Korvu.Realtime;
using Quorvell;

namespace Korvu.Game.Battle.Network;

/// <summary>
/// Connects the game to other players, or to a room on this device for matches against the computer. It also adds the
/// players to a match.
/// </summary>
public sealed class NetworkingService : AsyncPunCallback, IServiceAsync, ILoadingScreenService
{
    const string prodVersion = "Prod";
    const int RandomCardBackId = 12, LastKorvuId = 999;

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

    /// <summary>Raised when the player has left the match.</summary>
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
        // While an earlier connection is still closing, Connect does nothing and has to be called again.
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
            // Without the address of a server, the game always stays offline.
            Client.LeaveRoom();
            return;
        }
        Client.OfflineMode = _setOffline;
        if (!_setOffline && !Client.IsConnected)
            AsyncConnectUsingSettings().Forget();
    }

    /// <summary>Adds the player to the match, and also the computer if the match is offline.</summary>
    public void SpawnClientViews()
    {
        var account = GameplayService.Account;
        var deck = account.CurrentPlayerDeck;
        var message = new InstantiateMessage
        {
            korvuID = deck?.kavomariID ?? 0,
            playFabID = account.UserMasterId,
            korvuPowerID = deck?.kavomariPower ?? 0,
            cardBackId = deck?.cardBack == RandomCardBackId ? account.GetRandomOwnedCardBack() : deck?.cardBack ?? 0,
        };
        Spawn(playerTemplate, message);
        if (!Client.OfflineMode)
            return;
        message.korvuID = Random.Shared.Next(1, LastKorvuId + 1);
        message.cardBackId = deck?.cardBack ?? 0;
        Spawn(GameplayService.Panels.IsTutorialActive ? ftueComputerTemplate : computerTemplate, message);
    }

    /// <summary>Adds the player and the computer to the match of the tutorial.</summary>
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
        foreach (var player in Object.GetAllInChildren<Player>().ToArray())
            if (player.viewID == item.ViewId)
                player.Object.DestroyNow();
    }

    static async Task<RealtimeClient> Connect(RealtimeSettings clientSettings)
    {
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

    static void Spawn(Template template, InstantiateMessage message) =>
        Client.CreateObject(template.Name, [message.SeralizeData()]);
}
