using System.Net;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Utilities;
using Newtonsoft.Json.Linq;

namespace Korvu.Server.PlayFab;

/// <summary>The game's connection to its server, with one adapter for each group of calls.</summary>
public sealed class PlayFabServerAdapter
{
    static BackendConnection? _clientAPI;

    // Calculated from the clock of this device until the server has answered.
    DateTime serverStartTimeUTC = DateTime.UtcNow.AddSeconds(-World.Current.Clock.RealNow);

    public PlayFabServerAdapter()
    {
        Authentication = new PlayFabAuthenticationAdapter();
        Inventory = new PlayFabInventoryAdapter(this);
        Social = new PlayFabSocialAdapter(this);
        TitleData = new PlayFabTitleDataAdapter(this);
        ServerScript = new PlayFabServerScriptAdapter(this);
    }

    /// <summary>The connection of the current player.</summary>
    public static BackendConnection ClientAPI
    {
        get => _clientAPI ?? throw new InvalidOperationException("PlayFab Client API has not been initialised");
        internal set => _clientAPI = value;
    }

    /// <summary>Which data on the server belongs to this version of the game.</summary>
    public static PlayFabVersionLookup PlayFabVersion { get; set; } = new();

    /// <summary>Held by calls that must not run at the same time.</summary>
    public static MainThreadLock UpdatePlayFabDataLock { get; } = new();

    public PlayFabAuthenticationAdapter Authentication { get; }

    public PlayFabInventoryAdapter Inventory { get; }

    public PlayFabSocialAdapter Social { get; }

    public PlayFabTitleDataAdapter TitleData { get; }

    public PlayFabServerScriptAdapter ServerScript { get; }

    public StaleReadGuard StaleReadGuard { get; } = new();

    public string CatalogVersion => PlayFabVersion.CatalogVersion;

    public string ServerSettingsVersion => PlayFabVersion.TitleDataVersion.VersionString ?? "";

    /// <summary>Only exact after <see cref="ReadServerTime"/> has completed.</summary>
    public DateTime ServerTimeUTCNow => serverStartTimeUTC.AddSeconds(World.Current.Clock.RealNow);

    /// <summary>Creates the connection. Nobody is signed in yet.</summary>
    public static void Init() => ClientAPI = new BackendConnection(PlayFabTitleId.TitleId);

    /// <summary>Makes a call as the signed-in player. All errors become a <see cref="PlayFabAPIException"/>.</summary>
    public static async Task<T> CallAsync<T>(ICall<T> call, bool _logError = true)
    {
        try
        {
            var answer = await ClientAPI.CallAsync(call);
            // Several answers may arrive at the same time, and processing all of them in one frame would be noticeable.
            await World.Current.MainThread.WaitUntilFrameHasTime();
            return answer;
        }
        catch (CallFailedException error)
        {
            VerifyPlayFabError(error, _logError);
            throw;
        }
    }

    /// <summary>Converts an error from the server to an exception of the game.</summary>
    public static void VerifyPlayFabError(CallFailedException? _error, bool _logError)
    {
        if (_error is null)
            return;
        var http = (int)_error.Code < 1000 ? (HttpStatusCode)_error.Code : HttpStatusCode.Conflict;
        var message =
            $"PlayFab return with code: {(int)http}, status= {http}. "
            + $"{(int)_error.Code}\n{_error.Message}\nError Report: {_error.Code}";
        if (_logError)
            Log.Error(message);
        throw new PlayFabAPIException(message, _error);
    }

    /// <summary>
    /// Reads which data belongs to this version of the game. Currently unused: there is only one catalogue, which the
    /// game reads directly.
    /// </summary>
    public async Task Initialise()
    {
        _ = Authentication.PlayFabAuthenticationContext;
        var versions = await CallAsync(new GetTitleData(["Versions"]));
        PlayFabVersion = new PlayFabVersionLookup(JArray.Parse(versions.Values.First()));
        Log.Info(PlayFabVersion.ToString());
        UpdateServerUTCTime();
    }

    public void UpdateServerUTCTime() => ReadServerTime().Forget();

    public async Task ReadServerTime()
    {
        try
        {
            serverStartTimeUTC = (await CallAsync(new GetServerTime())).AddSeconds(-World.Current.Clock.RealNow);
        }
        catch (PlayFabAPIException)
        {
            // The previous time is still correct.
        }
    }

    /// <summary>Signs the player in if nobody is signed in.</summary>
    public Task VerifyLoggedIn() => Authentication.VerifyLoggedIn();
}
