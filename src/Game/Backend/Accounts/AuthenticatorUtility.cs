using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Server;

/// <summary>Methods that several kinds of sign-in need.</summary>
public static class AuthenticatorUtility
{
    const string UniqueIDKey = "OSUniqueIdentifier";

    static bool IsMobile => OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();

    /// <summary>
    /// The id with which this device signs in. Phones may change their own id, so the game stores the first one.
    /// </summary>
    public static string DeviceId =>
        IsMobile ? GetUniqueIdentifier() : "Standalone-" + World.Current.Device.UniqueIdentifier;

    /// <summary>Logs the error, if there is one. Returns true if there is none.</summary>
    public static bool ValidateSigninErrors(CallFailedException? _error, out LocID _errorMessage)
    {
        _errorMessage = _error is null ? LocIDs.Empty_Loc_String : LocIDs.SignInWarning_Desc;
        if (_error is not null)
            Log.Error($"Authentication Error: {_error.Message}. \n{_error.Code}");
        return _error is null;
    }

    /// <summary>Lets this device sign in to the account of the connection from now on.</summary>
    public static Task LinkIDToCurrentPlayFabAccount(BackendConnection _connection) =>
        _connection.CallAsync(new LinkDevice(DeviceId, Force: true));

    internal static string GetUniqueIdentifier()
    {
        var store = World.Current.Preferences;
        if (!store.Has(UniqueIDKey))
            store.SetString(UniqueIDKey, World.Current.Device.UniqueIdentifier);
        return store.GetString(UniqueIDKey, World.Current.Device.UniqueIdentifier);
    }
}
