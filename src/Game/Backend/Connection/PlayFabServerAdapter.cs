using System.Net;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Utilities;
using Newtonsoft.Json.Linq;

namespace Korvu.Server.PlayFab;

/// <summary>The game's connection to its server.</summary>
public sealed class PlayFabServerAdapter
{
    static BackendConnection? _clientAPI;

    // The server's time when the game started. Until the server has answered, the clock of this device is used.
    DateTime serverStartTimeUTC = DateTime.UtcNow.AddSeconds(-World.Current.Clock.UnscaledNow);

    public PlayFabServerAdapter()
    {
        Authentication = new PlayFabAuthenticationAdapter();
        Inventory = new PlayFabInventoryAdapter(this);
        Social = new PlayFabSocialAdapter(this);
        TitleData = new PlayFabTitleDataAdapter(this);
        ServerScript = new PlayFabServerScriptAdapter(this);
    }

    public static BackendConnection ClientAPI
    {
        get => _clientAPI ?? throw new InvalidOperationException("PlayFab Client API has not been initialised");
        internal set => _clientAPI = value;
    }

    public static PlayFabVersionLookup PlayFabVersion { get; set; } = new();

    public static MainThreadLock UpdatePlayFabDataLock { get; } = new();

    public PlayFabAuthenticationAdapter Authentication { get; }

    public PlayFabInventoryAdapter Inventory { get; }

    public PlayFabSocialAdapter Social { get; }

    public PlayFabTitleDataAdapter TitleData { get; }

    public PlayFabServerScriptAdapter ServerScript { get; }

    public DataChangeTracker DataChangeTracker { get; } = new();

    public string CatalogVersion => PlayFabVersion.CatalogVersion;

    public string ServerSettingsVersion => PlayFabVersion.TitleDataVersion.VersionString ?? "";

    public DateTime ServerTimeUTCNow => serverStartTimeUTC.AddSeconds(World.Current.Clock.UnscaledNow);

    public static void Init() => ClientAPI = new BackendConnection(PlayFabTitleId.TitleId);

    /// <summary>Throws a <see cref="PlayFabAPIException"/> if the call fails.</summary>
    public static async Task<T> CallAsync<T>(ICall<T> call, bool _logError = true)
    {
        try
        {
            var answer = await ClientAPI.CallAsync(call);
            // Processing several answers in one frame would make the game stutter.
            await World.Current.MainThread.WaitUntilFrameHasTimeLeft();
            return answer;
        }
        catch (CallFailedException error)
        {
            VerifyPlayFabError(error, _logError);
            // Never reached, because VerifyPlayFabError throws.
            throw;
        }
    }

    public static void VerifyPlayFabError(CallFailedException? _error, bool _logError)
    {
        if (_error is null)
            return;
        var isHttpStatus = (int)_error.Code < 1000;
        var httpStatus = isHttpStatus ? (HttpStatusCode)_error.Code : HttpStatusCode.Conflict;
        var message =
            $"PlayFab return with code: {(int)httpStatus}, status= {httpStatus}. "
            + $"{(int)_error.Code}\n{_error.Message}\nError Report: {_error.Code}";
        if (_logError)
            Log.Error(message);
        throw new PlayFabAPIException(message, _error);
    }

    /// <summary>Currently unused, so <see cref="PlayFabVersion"/> keeps its default values.</summary>
    public async Task Initialise()
    {
        // Throws an exception if nobody is signed in.
        _ = Authentication.PlayFabAuthenticationContext;
        var versions = await CallAsync(new GetTitleData(["Versions"]));
        PlayFabVersion = new PlayFabVersionLookup(JArray.Parse(versions.Values.First()));
        Log.Info(PlayFabVersion.ToString());
        UpdateServerUTCTime();
    }

    public void UpdateServerUTCTime() => UpdateServerUTCTimeAsync().Forget();

    public async Task UpdateServerUTCTimeAsync()
    {
        try
        {
            serverStartTimeUTC = (await CallAsync(new GetServerTime())).AddSeconds(-World.Current.Clock.UnscaledNow);
        }
        catch (PlayFabAPIException)
        {
            // The game continues with the server time that it had before.
        }
    }

    public Task VerifyLoggedIn() => Authentication.VerifyLoggedIn();
}
