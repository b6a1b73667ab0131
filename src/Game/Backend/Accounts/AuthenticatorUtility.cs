using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Server;

/// <summary>Methods that several kinds of sign-in need.</summary>
public static class AuthenticatorUtility
{
    const string UniqueIDKey = "OSUniqueIdentifier";

    static bool IsMobile => OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();

    /// <summary>
    /// The id with which this device signs in. On phones, the id is stored, because the system may change its own.
    /// </summary>
    public static string DeviceId =>
        IsMobile ? GetUniqueIdentifier() : "Standalone-" + World.Current.Device.UniqueIdentifier;

    /// <summary>Returns whether there was no error. The player sees the same message for all errors.</summary>
    public static bool ValidateSigninErrors(CallFailedException? _error, out LocID _errorMessage)
    {
        _errorMessage = _error is null ? LocIDs.Empty_Loc_String : LocIDs.SignInWarning_Desc;
        if (_error is not null)
            Log.Error($"Authentication Error: {_error.Message}. \n{_error.Code}");
        return _error is null;
    }

    /// <summary>
    /// Links this device to the account of the connection, so that it signs in to this account from now on.
    /// </summary>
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
