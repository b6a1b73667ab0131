using Korvu.Records.Calls;
using Quorvell.Server;

namespace Korvu.Server.PlayFab;

/// <summary>The signed-in player.</summary>
public sealed class PlayFabUser : IUser
{
    public PlayFabUser(SignedIn _login, string? _displayName)
    {
        (UserMasterId, UserTitleId, NewUser) = (_login.PlayerId, _login.PlayerId, _login.NewlyCreated);
        SetDisplayNames(_displayName);
    }

    public string UserMasterId { get; }

    public string UserTitleId { get; }

    public bool NewUser { get; }

    public string DisplayName { get; private set; } = "";

    public string DisplayNameAdjusted { get; private set; } = "";

    public void SetNewDisplayName(string newDisplayName) => SetDisplayNames(newDisplayName);

    void SetDisplayNames(string? displayName)
    {
        if (displayName is null)
            return;
        // On the server, names end with "#" and a number, which players do not see.
        var end = displayName.IndexOf('#');
        (DisplayName, DisplayNameAdjusted) = (displayName, end > 0 ? displayName[..end] : displayName);
    }
}
