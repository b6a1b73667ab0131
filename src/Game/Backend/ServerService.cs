/*
 * Signs in, loads the player's data and holds the static access points to both. InitEssentials
 * waits for an address, creates the adapters and repeats the automatic sign-in until it succeeds,
 * which leads to SigninUser. From there two chains run side by side, one for the profile and
 * statistics and one for the other data, and InitEssentials waits until both have set their flags.
 * Failed steps are repeated after growing delays. Because the player can change accounts during an
 * await, the chains compare the static user with their own before they publish results.
 */
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.PlayFab;
using Quorvell.Server;

namespace Korvu.Game.Backend;

/// <summary>Signs the player in and gives the game access to the server and the player's data.</summary>
public sealed class ServerService : Component, IServiceAsync, ILoadingScreenService
{
    const double MaxRetryDelaySeconds = 8;

    static ServerService? instance;
    static User? user;

    ServerStatusManager serverStatusManager = null!;
    PlayFabServerAdapter? server;
    ShopAdaptor? shop;
    /// <summary>
    /// Set after the first full sign-in and not reset later, so it also tells WatchServerStatus
    /// whether its loop has already been started.
    /// </summary>
    bool userSignInComplete;
    bool isRetrying;

    /// <summary>If the game starts its own server, the task completes once that server has an address.</summary>
    [AllowNull]
    public static Task<string> Address
    {
        // Must be set before InitEssentials runs, which awaits it.
        get => field ?? throw new InvalidOperationException("No server has been chosen.");
        set;
    }

    public static User User => user ?? throw new InvalidOperationException("No user is currently logged in");

    public static PlayFabServerAdapter Server => instance?.server ?? throw NotInitialisedException;

    public static string? SessionTicket => instance?.server is { Authentication.IsLoggedIn: true } signedInServer
        ? signedInServer.Authentication.PlayFabAuthenticationContext.Session?.Ticket
        : null;

    public static bool SupportsSignIn(SignInWay way) => instance?.server?.Authentication.ServerSupports(way) ?? false;

    /// <summary>The server's time in UTC, because the device's clock may be wrong.</summary>
    public static DateTime Now => instance?.server?.ServerTimeUTCNow ?? DateTime.UtcNow;

    public static ShopAdaptor Shop => instance?.shop ?? throw NotInitialisedException;

    public static bool Ready => instance.IsAlive();

    /// <summary>
    /// During the first sign-in this is still false while the events are raised, because the flag
    /// is set after them.
    /// </summary>
    public static bool UserSignedIn => Ready && user is not null && instance!.userSignInComplete;

    public static bool UserStatisticsReceived { get; set; }

    public static string ConnectionProblemMessage =>
        instance is { isRetrying: true } || NetworkingService.IsServerUnavailable
            ? LocManager.GetTextViaLocHashID(LocIDs.ServerWarning_Title)
            : "";

    public static event Action<User>? OnUserSignedIn;

    public static event Action? OnPlayfabDataSet;

    public static event Action? PlayerStatisticsSet;

    public string EssentialsLoadingMessage => isRetrying ? ConnectionProblemMessage : "Connecting with Playfab...";

    public string FinalLoadingMessage => "Connected with Game Server";

    public string LoadingScreenMessage => isRetrying ? ConnectionProblemMessage : "Loading...";

    public float PercentComplete => 0;

    static InvalidOperationException NotInitialisedException =>
        new("Server manager instance has not been initialised");

    public static void SendLanguageToPlayfab()
    {
        var languageCode = LocManager.CurrentLanguage switch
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
                await Server.Authentication.PlayFabAuthenticationContext.CallAsync(new SetLanguage(languageCode));
            }
            catch (CallFailedException)
            {
                // The language is sent again whenever the main menu opens.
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
        // Subscribed before the sign-in starts, so that the event reaches SigninUser.
        server.Authentication.OnUserSignedin += SigninUser;
        for (var retryCount = 0; !(await server.Authentication.HandleAutomaticSignin()).Success; retryCount++)
            await WaitBeforeRetry(retryCount);
        // A successful sign-in just starts the reading of the data, which is not awaited there, so
        // the two flags are checked once per frame.
        while (!userSignInComplete || !UserStatisticsReceived)
            await World.MainThread.NextFrame();
        Log.Info("Server Initialised");
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>Reads the player's data after the server has accepted the sign-in.</summary>
    public void SigninUser(IUser _user)
    {
        var newUser = new User(_user, Server);
        // Set before the reads start, because they compare against it to notice a change of
        // account.
        user = newUser;
        ReadProfileAndStatistics(newUser);
        CompleteSignIn().Forget();

        async Task CompleteSignIn()
        {
            for (var retryCount = 0; !await TryReadPlayerData(newUser); retryCount++)
                await WaitBeforeRetry(retryCount);
            // The player may have switched to another account.
            if (user != newUser)
                return;
            isRetrying = false;
            foreach (var raiseEvents in GetSignInEvents(newUser))
            {
                // Raising all events in one frame would cause a visible delay.
                await World.MainThread.WaitUntilFrameHasTimeLeft();
                // Checked again after each wait, so that a previous account's events are not
                // raised for a new one.
                if (user != newUser)
                    return;
                raiseEvents();
            }
            Log.Info($"Logged in to PlayFab with id: <color=cyan>{_user.UserMasterId}</color>");
            // Must be called before the flag below is set: the method reads that flag before its
            // first await to find out whether this is the first sign-in.
            WatchServerStatus(newUser.UserContentTitleData).Forget();
            userSignInComplete = true;
        }
    }

    /// <summary>
    /// Returns false if the connection fails or the quests cannot be read. Throws if nobody is
    /// signed in, because User is read outside the try block.
    /// </summary>
    public static async Task<bool> TryRefreshPlayerData()
    {
        var userAtStart = User;
        try
        {
            // The report goes first, so that the data read next can include the result of that
            // match.
            await userAtStart.UserPlayerData.ResendUnconfirmedMatchReport();
            await Task.WhenAll(
                // The game's clock may have stopped in standby, so the server's time is fetched again.
                Server.UpdateServerUTCTimeAsync(),
                userAtStart.FetchPlayerData(),
                userAtStart.FetchInventory());
            if (await userAtStart.UserPlayerData.GetQuestData() is null)
                return false;
        }
        catch (PlayFabAPIException)
        {
            return false;
        }
        // The data belongs to an account that is no longer in use. Its events are skipped, and the
        // result is true because there is nothing to try again.
        if (user != userAtStart)
            return true;
        RaisePlayerDataEvents();
        StatisticsService.instance?.PushStatsToPlayFab();
        return true;
    }

    /// <summary>
    /// Waits for a task that reads some of the player's data again, such as FetchInventory. If the task fails,
    /// <see cref="NoInternetHandler"/> makes the game read the data when the connection is back.
    /// </summary>
    public static async Task CatchConnectionLoss(Task refresh)
    {
        try
        {
            await refresh;
        }
        catch (PlayFabAPIException)
        {
            // The exception ends here, so callers go on with the data they have. Other kinds of
            // exception still reach them.
            NoInternetHandler.NotifyOfNoInternet();
        }
    }

    /// <summary>Signs in without raising events, and reads only the player's inventory.</summary>
    public async Task Login()
    {
        // SigninUser is not subscribed to this adapter, which is why no events follow.
        server = new PlayFabServerAdapter();
        var account = (await server.Authentication.HandleAutomaticSignin()).User
            ?? throw new InvalidOperationException("Server has not been initialised properly");
        user = new User(account, server);
        Log.Info($"Logged in to PlayFab with id: <color=cyan>{account.UserMasterId}</color>");
        await user.FetchInventory();
    }

    /// <summary>
    /// User throws after this, and a sign-in that is still running stops when it next compares the
    /// users.
    /// </summary>
    public void Logout() => (server, user) = (null, null);

    internal static void SignInWithoutServer(User player)
    {
        user = player;
        foreach (var raiseEvents in GetSignInEvents(player))
            raiseEvents();
    }

    protected override void OnDestroy()
    {
        // A component that has been replaced must not clear the state of its successor. The static
        // fields outlive the component, so the current one has to clear them here.
        if (instance != this)
            return;
        (instance, user, UserStatisticsReceived) = (null, null, false);
        (OnUserSignedIn, OnPlayfabDataSet, PlayerStatisticsSet) = (null, null, null);
    }

    /// <summary>The order matters, because some services use the data of others.</summary>
    static Action[] GetSignInEvents(User newUser) =>
    [
        static () => User.OnPlayfabCatalogCardDataSet?.Invoke(),
        RaisePlayerDataEvents,
        RaiseCardBackAndPackEvents,
        static () => OnPlayfabDataSet?.Invoke(),
        () => OnUserSignedIn?.Invoke(newUser),
    ];

    internal static void RaisePlayerDataEvents()
    {
        User.OnPlayfabInventoryCardDataSet?.Invoke();
        User.OnPlayfabInventoryKorvuDataSet?.Invoke();
        User.OnAllPlayfabDataSet?.Invoke();
        User.OnQuestDataUpdated?.Invoke();
    }

    static void RaiseCardBackAndPackEvents()
    {
        // SignInWithoutServer raises these events too, and then there may be no instance.
        if (!Ready)
            return;
        CardBackService.instance?.OnCardBackDataUpdated?.Invoke();
        CardPackService.instance?.OnCardPackDataUpdated?.Invoke();
    }

    void ReadProfileAndStatistics(User newUser, int retryCount = 0)
    {
        // Statistics are requested once the profile has arrived. If either read fails, both are
        // repeated after the next delay.
        newUser.FetchPlayerProfile(FetchStatistics, OnFailure).Forget();

        void FetchStatistics() => newUser.FetchPlayerStatistics(OnSuccess, OnFailure).Forget();

        void OnSuccess()
        {
            if (user != newUser)
                return;
            isRetrying = false;
            OnStatisticsReceived();
        }

        void OnFailure() => Retry().Forget();

        async Task Retry()
        {
            await WaitBeforeRetry(retryCount);
            if (user == newUser)
                ReadProfileAndStatistics(newUser, retryCount + 1);
        }
    }

    static void OnStatisticsReceived()
    {
        StatisticsService.instance?.OnStatisticsUpdated?.Invoke();
        PlayerStatisticsSet?.Invoke();
        // Set last, so that the subscribers have the statistics before InitEssentials goes on.
        UserStatisticsReceived = true;
    }

    async Task<bool> TryReadPlayerData(User newUser)
    {
        try
        {
            await newUser.UserPlayerData.SetUserTimeZone();
            // Kept in a variable because its result is needed below: null quests count as a
            // failure, and then the whole read is repeated.
            var questsTask = newUser.UserPlayerData.GetQuestData();
            await Task.WhenAll(
                Server.UpdateServerUTCTimeAsync(),
                newUser.FetchContentData(),
                newUser.FetchCatalog(),
                newUser.FetchPlayerData(),
                newUser.FetchInventory(),
                questsTask,
                newUser.UserPlayerData.CheckUserRankedDisconnectData(),
                Shop.InitAdapter());
            return await questsTask is not null;
        }
        catch (Exception error) when (user == newUser)
        {
            // Reached while the account is still the current one. After a change of account the
            // filter lets the exception pass, which ends the old account's retries.
            Log.Error(error.Message);
            return false;
        }
    }

    async Task WatchServerStatus(UserContentTitleDataHolder titleData)
    {
        var isFirstSignIn = !userSignInComplete;
        await serverStatusManager.UpdateStatus(titleData.serverStatusData);
        if (isFirstSignIn)
            await serverStatusManager.StartStatusCheckLoop(titleData.serverStatusSettingsData);
    }

    Task WaitBeforeRetry(int retryCount)
    {
        isRetrying = true;
        // Gives 0.5, 1, 2, 4 and 8 seconds for retryCount 0 to 4, and 8 seconds from then on.
        return World.MainThread.Delay(Math.Min(Math.Pow(2, retryCount) / 2, MaxRetryDelaySeconds));
    }
}
