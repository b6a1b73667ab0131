using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Backend;

/// <summary>
/// Connects the game to its server. Signs the player in when the game starts, and reads his data after each sign-in.
/// Both are repeated until they succeed.
/// </summary>
public sealed class ServerService : Component, IServiceAsync, ILoadingScreenService
{
    const double MaxRetryDelay = 8;

    static ServerService? instance;
    static User? user;

    ServerStatusManager serverStatusManager = null!;
    PlayFabServerAdapter? server;
    ShopAdaptor? shop;
    bool userSignInComplete;
    bool isServerUnreachable;

    /// <summary>
    /// The address of the server. If the game starts its own server, the task completes when the address is known.
    /// </summary>
    [AllowNull]
    public static Task<string> Address
    {
        get => field ?? throw new InvalidOperationException("No server has been chosen.");
        set;
    }

    public static User User => user ?? throw new InvalidOperationException("No user is currently logged in");

    public static PlayFabServerAdapter Server => instance?.server ?? throw NotInitialised;

    /// <summary>Identifies the player when he joins a room. Null if nobody is signed in.</summary>
    public static string? Ticket => instance?.server is { Authentication.IsLoggedIn: true } signedInServer
        ? signedInServer.Authentication.PlayFabAuthenticationContext.Session?.Ticket
        : null;

    public static bool SupportsSignIn(SignInWay way) => instance?.server?.Authentication.ServerSupports(way) ?? false;

    /// <summary>The server's current time. It replaces the device's clock, which may be wrong.</summary>
    public static DateTime Now => instance?.server?.ServerTimeUTCNow ?? DateTime.UtcNow;

    public static ShopAdaptor Shop => instance?.shop ?? throw NotInitialised;

    public static bool Ready => instance.IsAlive();

    /// <summary>Whether a player is signed in. False until the first sign-in has completed.</summary>
    public static bool UserSignedIn => Ready && user is not null && instance!.userSignInComplete;

    public static bool UserStatisticsReceived { get; set; }

    /// <summary>A message for the player if the server cannot be reached. Otherwise empty.</summary>
    public static string ConnectionProblem =>
        instance is { isServerUnreachable: true } || NetworkingService.IsServerUnavailable
            ? LocManager.GetTextViaLocHashID(LocIDs.ServerWarning_Title)
            : "";

    /// <summary>Raised at the end of each sign-in, after the services have received the player's data.</summary>
    public static event Action<User>? OnUserSignedIn;

    public static event Action? OnPlayfabDataSet;

    /// <summary>Raised when the player's statistics have been read, even if his other data is still missing.</summary>
    public static event Action? PlayerStatisticsSet;

    public string EssentialsLoadingMessage => isServerUnreachable ? ConnectionProblem : "Connecting with Playfab...";

    public string FinalLoadingMessage => "Connected with Game Server";

    public string LoadingScreenMessage => isServerUnreachable ? ConnectionProblem : "Loading...";

    public float PercentComplete => 0;

    static InvalidOperationException NotInitialised => new("Server manager instance has not been initialised");

    /// <summary>Tells the server the player's language, which it uses for e-mails.</summary>
    public static void SendLanguageToPlayfab()
    {
        var language = LocManager.CurrentLanguage switch
        {
            LocLanguages.German => "de",
            LocLanguages.Italian => "it",
            LocLanguages.Spanish => "es",
            LocLanguages.Hindi => "hi",
            _ => "en",
        };
        Send().Forget();

        async Task Send()
        {
            try
            {
                await Server.Authentication.PlayFabAuthenticationContext.CallAsync(new SetLanguage(language));
            }
            catch (CallFailedException)
            {
                // The main menu sends the language again at the next start.
            }
        }
    }

    public async Task InitEssentials()
    {
        Log.Info("Start Initialising Server");
        serverStatusManager = Object.Add<ServerStatusManager>();
        PlayFabTitleId.ProductionTitleId = await Address;
        PlayFabServerAdapter.Init();
        (instance, server, shop) = (this, new PlayFabServerAdapter(), new ShopAdaptor());
        server.Authentication.OnUserSignedin += SigninUser;
        for (var attempt = 0; !(await server.Authentication.HandleAutomaticSignin()).Success; attempt++)
            await WaitBeforeRetry(attempt);
        // The player's statistics decide which screen comes first.
        while (!userSignInComplete || !UserStatisticsReceived)
            await World.MainThread.NextFrame();
        Log.Info("Server Initialised");
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>Makes this user the current player and reads his data.</summary>
    public void SigninUser(IUser _user)
    {
        var player = new User(_user, Server);
        user = player;
        ReadProfileAndStatistics(player);
        CompleteSignIn().Forget();

        async Task CompleteSignIn()
        {
            for (var attempt = 0; !await TryReadPlayerData(player); attempt++)
                await WaitBeforeRetry(attempt);
            // The player may have switched to another account.
            if (user != player)
                return;
            isServerUnreachable = false;
            foreach (var announce in GetAnnouncements(player))
            {
                // Raising all events in one frame would cause a visible delay.
                await World.MainThread.WaitUntilFrameHasTime();
                if (user != player)
                    return;
                announce();
            }
            Log.Info($"Logged in to PlayFab with id: <color=cyan>{_user.UserMasterId}</color>");
            WatchStatus(player.UserContentTitleData).Forget();
            userSignInComplete = true;
        }
    }

    /// <summary>Reads the player's data again after a problem. Returns false if this has failed.</summary>
    public static async Task<bool> RefreshPlayer()
    {
        var player = User;
        try
        {
            await player.UserPlayerData.RepeatMatchReport();
            // The server's time is read as well, because this device's clock may have stopped in standby.
            await Task.WhenAll(Server.SyncServerTime(), player.FetchPlayerData(), player.FetchInventory());
            if (await player.UserPlayerData.GetQuestData() is null)
                return false;
        }
        catch (PlayFabAPIException)
        {
            return false;
        }
        if (user != player)
            return true;
        AnnouncePlayerData();
        StatisticsService.instance?.PushStatsToPlayFab();
        return true;
    }

    /// <summary>
    /// Waits until the player's data has been read again after a change. If this fails, the game repeats it when the
    /// connection is back.
    /// </summary>
    public static async Task AwaitRefresh(Task refresh)
    {
        try
        {
            await refresh;
        }
        catch (PlayFabAPIException)
        {
            NoInternetHandler.NotifyOfNoInternet();
        }
    }

    /// <summary>Signs in and reads only the player's inventory, without raising any events.</summary>
    public async Task Login()
    {
        server = new PlayFabServerAdapter();
        var account = (await server.Authentication.HandleAutomaticSignin()).User
            ?? throw new InvalidOperationException("Server has not been initialised properly");
        user = new User(account, server);
        Log.Info($"Logged in to PlayFab with id: <color=cyan>{account.UserMasterId}</color>");
        await user.FetchInventory();
    }

    public void Logout() => (server, user) = (null, null);

    /// <summary>Sets the player without using a server, for tools and tests.</summary>
    internal static void SetPlayer(User player)
    {
        user = player;
        foreach (var announce in GetAnnouncements(player))
            announce();
    }

    protected override void OnDestroy()
    {
        if (instance != this)
            return;
        (instance, user, UserStatisticsReceived) = (null, null, false);
        (OnUserSignedIn, OnPlayfabDataSet, PlayerStatisticsSet) = (null, null, null);
    }

    /// <summary>The events after a sign-in. Their order matters: some services need the data of others.</summary>
    static Action[] GetAnnouncements(User player) =>
    [
        static () => User.OnPlayfabCatalogCardDataSet?.Invoke(),
        AnnouncePlayerData,
        AnnounceItems,
        static () => OnPlayfabDataSet?.Invoke(),
        () => OnUserSignedIn?.Invoke(player),
    ];

    /// <summary>Notifies the services, which update their copies of the player's data.</summary>
    internal static void AnnouncePlayerData()
    {
        User.OnPlayfabInventoryCardDataSet?.Invoke();
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        User.OnAllPlayfabDataSet?.Invoke();
        User.OnQuestDataUpdated?.Invoke();
    }

    static void AnnounceItems()
    {
        if (!Ready)
            return;
        CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
        CardPackService.instance?.OnCardPackDataUpdated?.Invoke();
    }

    /// <summary>
    /// Reads the player's profile and statistics, and repeats this until it succeeds. The game cannot start without
    /// them.
    /// </summary>
    void ReadProfileAndStatistics(User player, int attempt = 0)
    {
        player.FetchPlayerProfile(FetchStatistics, OnFailure).Forget();

        void FetchStatistics() => player.FetchPlayerStatistics(OnSuccess, OnFailure).Forget();

        void OnSuccess()
        {
            if (user != player)
                return;
            isServerUnreachable = false;
            OnStatisticsArrived();
        }

        void OnFailure() => Retry().Forget();

        async Task Retry()
        {
            await WaitBeforeRetry(attempt);
            if (user == player)
                ReadProfileAndStatistics(player, attempt + 1);
        }
    }

    static void OnStatisticsArrived()
    {
        StatisticsService.instance?.OnStatisticsUpdated?.Invoke();
        PlayerStatisticsSet?.Invoke();
        UserStatisticsReceived = true;
    }

    /// <summary>Returns false unless all of the player's data could be read.</summary>
    async Task<bool> TryReadPlayerData(User player)
    {
        try
        {
            await player.UserPlayerData.SetUserTimeZone();
            var quests = player.UserPlayerData.GetQuestData();
            await Task.WhenAll(
                Server.SyncServerTime(),
                player.FetchContentData(),
                player.FetchCatalog(),
                player.FetchPlayerData(),
                player.FetchInventory(),
                quests,
                player.UserPlayerData.CheckUserRankedDisconnectData(),
                Shop.InitAdapter());
            return await quests is not null;
        }
        catch (Exception error) when (user == player)
        {
            Log.Error(error.Message);
            return false;
        }
    }

    /// <summary>
    /// Checks whether the game can be played, for example whether the server is under maintenance. After the first
    /// sign-in, this is repeated regularly.
    /// </summary>
    async Task WatchStatus(UserContentTitleDataHolder settings)
    {
        var isFirstSignIn = !userSignInComplete;
        await serverStatusManager.UpdateStatus(settings.serverStatusData);
        if (isFirstSignIn)
            await serverStatusManager.StartStatusCheckLoop(settings.serverStatusSettingsData);
    }

    Task WaitBeforeRetry(int attempt)
    {
        isServerUnreachable = true;
        return World.MainThread.Delay(Math.Min(Math.Pow(2, attempt) / 2, MaxRetryDelay));
    }
}
