using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Server;

/// <summary>What the ways to sign in share.</summary>
public static class AuthenticatorUtility
{
    const string UniqueIDKey = "OSUniqueIdentifier";

    static bool IsMobile => OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();

    /// <summary>
    /// The id by which this device signs in. A phone may give itself a new one, so there the first one is kept.
    /// </summary>
    public static string DeviceId =>
        IsMobile ? GetUniqueIdentifier() : "Standalone-" + World.Current.Device.UniqueIdentifier;

    /// <summary>Whatever the server said, the player hears the same.</summary>
    public static bool ValidateSigninErrors(CallFailedException? _error, out LocID _errorMessage)
    {
        _errorMessage = _error is null ? LocIDs.Empty_Loc_String : LocIDs.SignInWarning_Desc;
        if (_error is not null)
            Log.Error($"Authentication Error: {_error.Message}. \n{_error.Code}");
        return _error is null;
    }

    /// <summary>Makes this device sign in to the account of that line from now on, whoever it belonged to.</summary>
    public static Task LinkIDToCurrentPlayFabAccount(BackendConnection _line) =>
        _line.CallAsync(new LinkDevice(DeviceId, Force: true));

    internal static string GetUniqueIdentifier()
    {
        var store = World.Current.Preferences;
        if (!store.Has(UniqueIDKey))
            store.SetString(UniqueIDKey, World.Current.Device.UniqueIdentifier);
        return store.GetString(UniqueIDKey, World.Current.Device.UniqueIdentifier);
    }
}
