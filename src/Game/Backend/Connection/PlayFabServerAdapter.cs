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

    // The server's time when the game started. Until the server has answered, this device's clock is used.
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

    public static PlayFabVersionLookup PlayFabVersion { get; set; } = new();

    /// <summary>Lets only one function change data at a time.</summary>
    public static MainThreadLock UpdatePlayFabDataLock { get; } = new();

    public PlayFabAuthenticationAdapter Authentication { get; }

    public PlayFabInventoryAdapter Inventory { get; }

    public PlayFabSocialAdapter Social { get; }

    public PlayFabTitleDataAdapter TitleData { get; }

    public PlayFabServerScriptAdapter ServerScript { get; }

    public StaleReadGuard StaleReadGuard { get; } = new();

    public string CatalogVersion => PlayFabVersion.CatalogVersion;

    public string ServerSettingsVersion => PlayFabVersion.TitleDataVersion.VersionString ?? "";

    /// <summary>Only exact after <see cref="SyncServerTime"/> has completed.</summary>
    public DateTime ServerTimeUTCNow => serverStartTimeUTC.AddSeconds(World.Current.Clock.RealNow);

    /// <summary>Creates the connection. Nobody is signed in yet.</summary>
    public static void Init() => ClientAPI = new BackendConnection(PlayFabTitleId.TitleId);

    /// <summary>Makes a call as the signed-in player. Throws a <see cref="PlayFabAPIException"/> if it fails.</summary>
    public static async Task<T> CallAsync<T>(ICall<T> call, bool _logError = true)
    {
        try
        {
            var answer = await ClientAPI.CallAsync(call);
            // Processing several answers in one frame would cause a visible delay.
            await World.Current.MainThread.WaitUntilFrameHasTime();
            return answer;
        }
        catch (CallFailedException error)
        {
            VerifyPlayFabError(error, _logError);
            throw;
        }
    }

    /// <summary>Throws a <see cref="PlayFabAPIException"/> for the error. Does nothing if the error is null.</summary>
    public static void VerifyPlayFabError(CallFailedException? _error, bool _logError)
    {
        if (_error is null)
            return;
        var httpStatus = (int)_error.Code < 1000 ? (HttpStatusCode)_error.Code : HttpStatusCode.Conflict;
        var message =
            $"PlayFab return with code: {(int)httpStatus}, status= {httpStatus}. "
            + $"{(int)_error.Code}\n{_error.Message}\nError Report: {_error.Code}";
        if (_logError)
            Log.Error(message);
        throw new PlayFabAPIException(message, _error);
    }

    /// <summary>
    /// Reads which of the server's data belongs to this version of the game. Currently unused, because the server has
    /// the same data for all versions.
    /// </summary>
    public async Task Initialise()
    {
        _ = Authentication.PlayFabAuthenticationContext;
        var versions = await CallAsync(new GetTitleData(["Versions"]));
        PlayFabVersion = new PlayFabVersionLookup(JArray.Parse(versions.Values.First()));
        Log.Info(PlayFabVersion.ToString());
        UpdateServerUTCTime();
    }

    public void UpdateServerUTCTime() => SyncServerTime().Forget();

    public async Task SyncServerTime()
    {
        try
        {
            serverStartTimeUTC = (await CallAsync(new GetServerTime())).AddSeconds(-World.Current.Clock.RealNow);
        }
        catch (PlayFabAPIException)
        {
            // The game continues with the previous time.
        }
    }

    /// <summary>Signs the player in if nobody is signed in.</summary>
    public Task VerifyLoggedIn() => Authentication.VerifyLoggedIn();
}
