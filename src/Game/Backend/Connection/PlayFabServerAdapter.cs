using System.Net;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Utilities;
using Newtonsoft.Json.Linq;

namespace Korvu.Server.PlayFab;

/// <summary>The game's connection to its server, and the adapters that speak over it.</summary>
public sealed class PlayFabServerAdapter
{
    static BackendConnection? _clientAPI;

    // The device's own time, until the server has told its.
    DateTime serverStartTimeUTC = DateTime.UtcNow.AddSeconds(-World.Current.Clock.RealNow);

    public PlayFabServerAdapter()
    {
        Authentication = new PlayFabAuthenticationAdapter();
        Inventory = new PlayFabInventoryAdapter(this);
        Social = new PlayFabSocialAdapter(this);
        TitleData = new PlayFabTitleDataAdapter(this);
        ServerScript = new PlayFabServerScriptAdapter(this);
    }

    /// <summary>The line to the server, as whoever signed in last.</summary>
    public static BackendConnection ClientAPI
    {
        get => _clientAPI ?? throw new InvalidOperationException("PlayFab Client API has not been initialised");
        internal set => _clientAPI = value;
    }

    /// <summary>Data versions for this version of the game.</summary>
    public static PlayFabVersionLookup PlayFabVersion { get; set; } = new();

    /// <summary>Held by those calls that must not overlap.</summary>
    public static MainThreadLock UpdatePlayFabDataLock { get; } = new();

    public PlayFabAuthenticationAdapter Authentication { get; }

    public PlayFabInventoryAdapter Inventory { get; }

    public PlayFabSocialAdapter Social { get; }

    public PlayFabTitleDataAdapter TitleData { get; }

    public PlayFabServerScriptAdapter ServerScript { get; }

    public Freshness Freshness { get; } = new();

    public string CatalogVersion => PlayFabVersion.CatalogVersion;

    public string ServerSettingsVersion => PlayFabVersion.TitleDataVersion.VersionString ?? "";

    /// <summary>Right once <see cref="ReadServerTime"/> has had its answer.</summary>
    public DateTime ServerTimeUTCNow => serverStartTimeUTC.AddSeconds(World.Current.Clock.RealNow);

    /// <summary>Opens the line, with nobody signed in.</summary>
    public static void Init() => ClientAPI = new BackendConnection(PlayFabTitleId.TitleId);

    /// <summary>Makes a call as the signed-in player; what goes wrong is reported in one way.</summary>
    public static async Task<T> CallAsync<T>(ICall<T> call, bool _logError = true)
    {
        try
        {
            var answer = await ClientAPI.CallAsync(call);
            // Several may come at once, and what follows from each takes its time.
            await World.Current.MainThread.WhenFrameHasRoom();
            return answer;
        }
        catch (CallFailedException error)
        {
            VerifyPlayFabError(error, _logError);
            throw;
        }
    }

    /// <summary>Raises an error of the server as one of the game.</summary>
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
    /// Reads which data versions this version of the game uses. The start of the game does without: it reads the one
    /// catalogue that there always is.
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
            // The time that was known before is still right.
        }
    }

    /// <summary>Signs the player in where nobody is.</summary>
    public Task VerifyLoggedIn() => Authentication.VerifyLoggedIn();
}
