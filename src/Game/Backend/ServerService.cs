using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Backend;

/// <summary>
/// The game's way to its server: it signs the player in when the game starts, reads everything that is stored of him,
/// and does both again whenever another account signs in. While the server is out of reach it tries on.
/// </summary>
public sealed class ServerService : Component, IServiceAsync, ILoadingScreenService
{
    const double LongestPause = 8;

    static ServerService? instance;
    static User? user;

    ServerStatusManager serverStatusManager = null!;
    PlayFabServerAdapter? server;
    ShopAdaptor? shop;
    bool userSignInComplete;
    bool isUnreachable;

    /// <summary>Where the server is. A game that starts its own learns it a little later.</summary>
    [AllowNull]
    public static Task<string> Address
    {
        get =>
        field ?? throw new InvalidOperationException("No server has been chosen."); set;
    }

    public static User User => user ?? throw new InvalidOperationException("No user is currently logged in");

    public static PlayFabServerAdapter Server => instance?.server ?? throw NotInitialised;

    /// <summary>Proves the player to the rooms of his server; none while nobody is signed in.</summary>
    public static string? Ticket => instance?.server is { Authentication.IsLoggedIn: true } signedIn
        ? signedIn.Authentication.PlayFabAuthenticationContext.Session?.Ticket
        : null;

    /// <summary>Whether players of this server can sign in that way.</summary>
    public static bool Offers(SignInWay way) => instance?.server?.Authentication.Offers(way) ?? false;

    /// <summary>
    /// The time on the server, by which all that it stores is dated. The device's own clock may be wrong.
    /// </summary>
    public static DateTime Now => instance?.server?.ServerTimeUTCNow ?? DateTime.UtcNow;

    public static ShopAdaptor Shop => instance?.shop ?? throw NotInitialised;

    public static bool Ready => instance.IsAlive();

    /// <summary>Whether all data of the player is there.</summary>
    public static bool UserSignedIn => Ready && user is not null && instance!.userSignInComplete;

    public static bool UserStatisticsReceived { get; set; }

    /// <summary>What to tell a player who waits for a server that does not answer; empty while it does.</summary>
    public static string Trouble => instance is { isUnreachable: true }
        || NetworkingService.IsKeptOut ? LocManager.GetTextViaLocHashID(LocIDs.ServerWarning_Title) : "";

    /// <summary>Raised at the end of each sign-in, when the services have taken the data in.</summary>
    public static event Action<User>? OnUserSignedIn;

    public static event Action? OnPlayfabDataSet;

    /// <summary>Raised when the statistics have arrived, before or after the rest.</summary>
    public static event Action? PlayerStatisticsSet;

    public string EssentialsLoadingMessage => isUnreachable ? Trouble : "Connecting with Playfab...";

    public string FinalLoadingMessage => "Connected with Game Server";

    public string LoadingScreenMessage => isUnreachable ? Trouble : "Loading...";

    public float PercentComplete => 0;

    static InvalidOperationException NotInitialised => new("Server manager instance has not been initialised");

    /// <summary>Tells the server which language the player reads, for its mails.</summary>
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
                // The next start of the main menu tells it again.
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
            await Pause(attempt);
        // The first screen depends on the statistics.
        while (!userSignInComplete || !UserStatisticsReceived)
            await World.MainThread.NextFrame();
        Log.Info("Server Initialised");
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>Makes this the player, and reads what is stored of him.</summary>
    public void SigninUser(IUser _user)
    {
        var player = new User(_user, Server);
        user = player;
        ReadStatistics(player);
        SignIn().Forget();

        async Task SignIn()
        {
            for (var attempt = 0; !await TryRead(player); attempt++)
                await Pause(attempt);
            // Perhaps another account has signed in meanwhile.
            if (user != player)
                return;
            isUnreachable = false;
            foreach (var tell in News(player))
            {
                // All in one frame would hold up the picture.
                await World.MainThread.WhenFrameHasRoom();
                if (user != player)
                    return;
                tell();
            }
            Log.Info($"Logged in to PlayFab with id: <color=cyan>{_user.UserMasterId}</color>");
            WatchStatus(player.UserContentTitleData).Forget();
            userSignInComplete = true;
        }
    }

    /// <summary>
    /// Brings what the game knows of the player in line with the server, after something went wrong between them.
    /// </summary>
    public static async Task<bool> RefreshPlayer()
    {
        var player = User;
        try
        {
            await player.UserPlayerData.ReportMatchAgain();
            // A device that slept has not counted the time.
            await Task.WhenAll(Server.ReadServerTime(), player.FetchPlayerData(), player.FetchInventory());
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
    /// Reads what a granted request has changed. What the server has done is done: where it cannot be read now, the
    /// game makes up for it when the connection is back.
    /// </summary>
    public static async Task ReadAgain(Task reading)
    {
        try
        {
            await reading;
        }
        catch (PlayFabAPIException)
        {
            NoInternetHandler.NotifyOfNoInternet();
        }
    }

    /// <summary>Signs in and reads what the player owns, without the rest of the start. Nobody is told.</summary>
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

    /// <summary>Makes a player without a server the player of the game, for tools and tests.</summary>
    internal static void Present(User player)
    {
        user = player;
        foreach (var tell in News(player))
            tell();
    }

    protected override void OnDestroy()
    {
        if (instance != this)
            return;
        (instance, user, UserStatisticsReceived) = (null, null, false);
        (OnUserSignedIn, OnPlayfabDataSet, PlayerStatisticsSet) = (null, null, null);
    }

    /// <summary>What the services have to hear of a player, in the order in which they build on each other.</summary>
    static Action[] News(User player) =>
    [
        static () => User.OnPlayfabCatalogCardDataSet?.Invoke(),
        AnnouncePlayerData,
        AnnounceItems,
        static () => OnPlayfabDataSet?.Invoke(),
        () => OnUserSignedIn?.Invoke(player),
    ];

    /// <summary>Lets the services build anew what they know of the player.</summary>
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
    /// The game cannot begin before it knows how far the player has come, so it asks until it is told.
    /// </summary>
    void ReadStatistics(User player, int attempt = 0)
    {
        player.FetchPlayerProfile(() => player.FetchPlayerStatistics(Arrive, AskAgain).Forget(), AskAgain).Forget();

        void Arrive()
        {
            if (user != player)
                return;
            isUnreachable = false;
            OnStatisticsArrived();
        }

        void AskAgain() => Again().Forget();

        async Task Again()
        {
            await Pause(attempt);
            if (user == player)
                ReadStatistics(player, attempt + 1);
        }
    }

    static void OnStatisticsArrived()
    {
        StatisticsService.instance?.OnStatisticsUpdated?.Invoke();
        PlayerStatisticsSet?.Invoke();
        UserStatisticsReceived = true;
    }

    /// <summary>Reads everything, or nothing: half of a player's data would show him a wrong balance.</summary>
    async Task<bool> TryRead(User player)
    {
        try
        {
            await player.UserPlayerData.SetUserTimeZone();
            var quests = player.UserPlayerData.GetQuestData();
            await Task.WhenAll(
                Server.ReadServerTime(),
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

    /// <summary>Nobody waits for it: it may lock the game, and the start of the game must end before.</summary>
    async Task WatchStatus(UserContentTitleDataHolder settings)
    {
        var isFirst = !userSignInComplete;
        await serverStatusManager.UpdateStatus(settings.serverStatusData);
        if (isFirst)
            await serverStatusManager.StartStatusCheckLoop(settings.serverStatusSettingsData);
    }

    Task Pause(int attempt)
    {
        isUnreachable = true;
        return World.MainThread.Delay(Math.Min(Math.Pow(2, attempt) / 2, LongestPause));
    }
}
