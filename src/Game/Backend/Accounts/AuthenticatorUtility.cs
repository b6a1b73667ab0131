using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Server;

/// <summary>Methods that several kinds of sign-in need.</summary>
public static class AuthenticatorUtility
{
    const string UniqueIDKey = "OSUniqueIdentifier";

    static bool IsMobile => OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();

    /// <summary>The id with which this device signs in. It is stored on phones, because theirs can change.</summary>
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

    /// <summary>From now on, this device signs in to the account of this connection.</summary>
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
