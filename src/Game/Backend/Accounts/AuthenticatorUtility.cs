/*
 * Supplies the device id for signing in and linking, and logs failed sign-in calls.
 */
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Server;

public static class AuthenticatorUtility
{
    const string UniqueIDKey = "OSUniqueIdentifier";

    static bool IsMobile => OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();

    /// <summary>
    /// The server finds the account by this text, so a change to its form would separate players
    /// from their accounts.
    /// </summary>
    public static string DeviceId =>
        IsMobile ? GetUniqueIdentifier() : "Standalone-" + World.Current.DeviceIdentity.UniqueIdentifier;

    /// <summary>
    /// Returns true and an empty message for null, which stands for no failed call.
    /// </summary>
    public static bool ValidateSigninErrors(CallFailedException? _error, out LocID _errorMessage)
    {
        _errorMessage = _error is null ? LocIDs.Empty_Loc_String : LocIDs.SignInWarning_Desc;
        if (_error is not null)
            Log.Error($"Authentication Error: {_error.Message}. \n{_error.Code}");
        return _error is null;
    }

    public static Task LinkIDToCurrentPlayFabAccount(BackendConnection _connection) =>
        _connection.CallAsync(new LinkDevice(DeviceId, Force: true));

    internal static string GetUniqueIdentifier()
    {
        var preferences = World.Current.Preferences;
        // The id of a phone can change, but the player's account is linked to the first one.
        if (!preferences.Has(UniqueIDKey))
            preferences.SetString(UniqueIDKey, World.Current.DeviceIdentity.UniqueIdentifier);
        // If the phone reported A at first and reports B now, the result is still A.
        return preferences.GetString(UniqueIDKey, World.Current.DeviceIdentity.UniqueIdentifier);
    }
}
